#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/VertexBuilder.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"
#include "ui/graphics/GUISetups.h"

#include <string>

// A flat shape from GUISetups, fitted into its rectangle and drawn as a fill, glowing outlines, a gradient or a radial
// glow. Its vertices carry only a brightness in their UVs; the color set's lookup texture supplies the color.
class UIShapeSolid : public Graphic {
	COMPONENT(UIShapeSolid, Graphic)
public:
	enum class FitMode {
		Default_FitHeight,
		FitWidth,
		FitAreaKeepAspect,
		FitArea,
		CenterWithScale,
		SlicedFitCorners, // each quarter keeps its size and is anchored to its corner
		FitHeight_KeepLeftRight,
		FitWidth_KeepTopBot
	};
	enum class FlipMode {
		None = 0,
		Horizontal = 1,
		Vertical = 2, // mirrors left and right
		Degrees_CW_90 = 4,
		Degrees_CCW_90 = 8, // also mirrors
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
		CustomAlwaysUpdate = 50, // this mode and the following rebuild every frame
		PellucorTunnelAnim = 51,
		PellucorTunnelRed = 52
	};

	std::string refNameGUI; // the shape's name in GUISetups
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
	bool Hit(Vec2) const override { return false; } // shapes never receive touches
	bool IsOutdated() const override { return lineMode >= ShapeLineMode::CustomAlwaysUpdate; }

private:
	using Outline = GUISetups::Outline;
	struct LineScales {
		float width, fringe, brightness;
	};

	static constexpr float GLOW_CORE_WIDTH = 0.01f; // a line's glow pass is all fringe

	Vec2 transformPoint(Vec2 point) const; // from shape space to the rectangle's local space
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
	void AddEnd(Vec2 end, Vec2 outwards, const int (&vertices)[4], LineScales scales);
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
	float slicingValue = 40; // canvas units per shape unit
	bool initialAlign2FitPixelsByWidthOrHeight = false;
	int alignPixelSize = 50;
	ShapeSolidMode shapeMode = ShapeSolidMode::ShapeMesh;
	bool removeExtrudedTriangles = false; // drops the bevel, which fades to black
	float effectScale = 1;                // how far gradients extend beyond the rectangle
	int gradientWidthInPixels = 0;
	Vec2 gradientMinMaxValues{0, 1}; // brightness at the edge and inside
	ShapeLineMode lineMode = ShapeLineMode::None;
	int lineModeValue = 0;
	LineWidthMode lineWidthMode = LineWidthMode::InPixels;
	float lineWidth = 0.5f;       // half the width of the bright core
	float lineAntialiasWidth = 1; // the fringe, which fades to black
	float lineGlowWidth = 0;
	float linePower = 1, lineGlowPower = 0;
	int glowSegmentCount = 0; // sides of the radial glow; drawn from 3 up
	float glowInnerRadius = 16, glowOuterRadius = 80;
	float glowBrightnessScale = 0.74f;
	float glowAspect = 1; // width / height
	bool glowHalfAngleRotate = true;
	int glowCornerSmoothing = 0; // 0 radial, 1 mitered, 2 or more rounded
	Vec2 glowCenterOffset;

	float meterCurrentLerpPosition = -1;        // progress through the tunnel, 0..1 once set
	double currentSummedMeters = 0;             // the distance that the rings show
	double storedSpeedLimitedDistanceDrift = 0; // how far that lags behind the real one

	// Valid during Fill.
	VertexBuilder* out_ = nullptr;
	Rect rect_;
	OOBB_2D_Thin box_; // the bounds of the shape's outlines
};
