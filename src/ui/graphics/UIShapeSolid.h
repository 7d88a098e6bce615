#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/VertexBuilder.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"
#include "ui/graphics/GUISetups.h"

#include <string>

// A flat shape of light, fitted into its rectangle: filled, as glowing outlines, as a ramp of brightness, or with a
// soft glow around. Its corners hold brightness, not colour: a texture of the colour set gives that.
class UIShapeSolid : public Graphic {
	COMPONENT(UIShapeSolid, Graphic)
public:
	enum class FitMode {
		Default_FitHeight,
		FitWidth,
		FitAreaKeepAspect,
		FitArea,
		CenterWithScale,
		SlicedFitCorners, // each quarter keeps its size and sticks to its corner
		FitHeight_KeepLeftRight,
		FitWidth_KeepTopBot
	};
	enum class FlipMode {
		None = 0,
		Horizontal = 1,
		Vertical = 2, // left becomes right
		Degrees_CW_90 = 4,
		Degrees_CCW_90 = 8,
		Degrees_180 = 16
	};
	enum class SlicingValueMode { Absolute, HeightRelative };
	enum class ShapeSolidMode { None, ShapeMesh, GradientVertical, GradientHorizontal };
	enum class LineWidthMode { InPixels, InGUICoords1080 };
	enum class ShapeLineMode {
		None = 0,
		LineLoops = 1,
		Every2ndLine = 2,
		SingleLine = 3,
		DottedLines = 4,
		CustomAlwaysUpdate = 50, // from here on it is built anew in each frame
		PellucorTunnelAnim = 51,
		PellucorTunnelRed = 52
	};

	std::string refNameGUI; // the shape
	ColorSet guiColor = ColorSet::Red;
	LightningCurve guiCurve = LightningCurve::Laser1;

	void SetFlipMode(FlipMode mode);
	void SetBrightness(float brightness);
	Ref<Texture> MainTexture() const override;

	// --- The HUD's tunnel meter (line modes PellucorTunnelAnim and PellucorTunnelRed)
	// A length of 0 leaves the progress alone. The rings follow by at most 3.5 m per call.
	void SetNewPos(double currentRealAbsoluteMeters, double totalLengthOfTheTunnel);
	void ResetMeter();
	void ResetRedLinePos();
	float MeterProgress() const { return meterCurrentLerpPosition; }
	double MeterShownDistance() const { return currentSummedMeters; }

protected:
	void OnEnabled() override;
	void Fill(VertexBuilder& builder) override;
	bool Hit(Vec2) const override { return false; } // never touched
	bool IsOutdated() const override { return lineMode >= ShapeLineMode::CustomAlwaysUpdate; }

private:
	using Outline = GUISetups::Outline;
	struct LineScales {
		float width, fringe, brightness;
	};

	static constexpr float GLOW_CORE_WIDTH = 0.01f; // a line's glow pass is all fringe

	Vec2 transformPoint(Vec2 point) const; // from the shape's own units into the rectangle
	void alignRectTransform2FitPixels();
	void doMesh(const GUISetups::OriginalGUIItem& shape);
	void doGradient();
	int Add(Vec2 position, float brightness);
	void AddTriangle(int a, int b, int c) { out_->AddTriangle(a, b, c); }
	void AddQuad(int a, int b, int c, int d);

	// In UIShapeLines.cpp
	void doLine(const std::vector<Outline>& outlines);
	void rebuildLine(std::span<const Vec2> strip, LineScales scales, bool open);
	void rebuildOneStrip(std::span<const Vec2> strip, LineScales scales, bool open);
	void AddEnd(Vec2 end, Vec2 outwards, const int (&corners)[4], LineScales scales);
	void doGlow();

	// In UIShapeMeter.cpp
	void doTunnelMeterEffect();
	void doTunnelDistanceLeftEffect();
	void drawNow(std::span<const Vec2> strip, LineScales vidPow);

	float zOffset = 0;
	FitMode fitMode = FitMode::Default_FitHeight;
	FlipMode flipMode = FlipMode::None;
	Vec2 slicingSeparationCenter{0.5f, 0.5f};
	SlicingValueMode slicingValueMode = SlicingValueMode::Absolute;
	float slicingValue = 40; // units of the canvas for one of the shape
	bool initialAlign2FitPixelsByWidthOrHeight = false;
	int alignPixelSize = 50;
	ShapeSolidMode shapeMode = ShapeSolidMode::ShapeMesh;
	bool removeExtrudedTriangles = false; // those that fade to black
	float effectScale = 1;                // how far ramps reach beyond the rectangle
	int gradientWidthInPixels = 0;
	Vec2 gradientMinMaxValues{0, 1}; // brightness at the edge and inside
	ShapeLineMode lineMode = ShapeLineMode::None;
	int lineModeValue = 0;
	LineWidthMode lineWidthMode = LineWidthMode::InPixels;
	float lineWidth = 0.5f;       // half the bright core
	float lineAntialiasWidth = 1; // beyond it, down to black
	float lineGlowWidth = 0;
	float linePower = 1, lineGlowPower = 0;
	int glowSegmentCount = 0; // corners of the soft glow; drawn from 3 on
	float glowInnerRadius = 16, glowOuterRadius = 80;
	float glowBrightnessScale = 0.74f, glowAspect = 1;
	bool glowHalfAngleRotate = true;
	int glowCornerSmoothing = 0; // 0 radial, 1 mitred, from 2 on rounded
	Vec2 glowCenterOffset;

	float meterCurrentLerpPosition = -1;        // progress through the tunnel, 0..1 once set
	double currentSummedMeters = 0;             // the distance that the rings show
	double storedSpeedLimitedDistanceDrift = 0; // how far that lags behind the real one

	// While it is built.
	VertexBuilder* out_ = nullptr;
	Rect rect_;
	OOBB_2D_Thin box_; // of the shape's outlines
};
