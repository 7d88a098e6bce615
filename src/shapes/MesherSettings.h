// The mesher's parameters as plain values, so that it runs without a scene. In shape files they are fields of
// ShapeCollector and its settings components.
#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/Math.h"
#include "palette/ColorSet.h"
#include "palette/CurveTypes.h"

enum class PrimitiveTypes { None, Tetrahedron, Cube, Octahedron, Icosahedron };
enum class NormalMode {
	Remove,
	Ignore, // flat normals; every other mode smooths
	HardEdges,
	SmoothAll,
	SmoothBevel,
	SmoothExtrusion,
	SmoothBevelAndExtrusion
};
enum class MeshAlignment { // flags; the offsets add up
	None = 0,
	ZBottomToOrigo = 1,
	ZBottomToUpwards = 2, // the front face becomes the top
	YBottomToOrigo = 4,
	Rotate180FaceForwardZ = 8,
	YMassCentered = 16,
	ZMassCentered = 32,
	XMassCentered = 64
};
constexpr bool HasFlag(MeshAlignment flags, MeshAlignment flag) { return (int(flags) & int(flag)) == int(flag); }

enum class UVCreationMode1 { None, FitEachFace, FirAllFaces, World };
enum class UVCreationMode2 { Quads, RunAround };
enum class UVCreationMode3 { Quads, QuadsStretchedFullLength, RunAround, RunAroundStretchedFullLength };
enum class UVCreationInsetMode { Quads, RunAround, RunAroundStretchedFullLength };

// A rule that selects faces of the finished mesh for insetting. Child rules belong to the rule above them.
struct SelectionSetting {
	enum class MergeMode { Add, Sub, And };
	enum class PolygonMode { Any, Triangles, Quads, FrontFace, Mirrored };
	enum class SelectionType {
		FaceIndex,
		ExtrusionLoop,
		ExtrusionSegment,
		BevelSegment,
		Area, // this and the next two select every face of the polygon mode
		RandomCreate,
		RandomFromCurrent
	};
	enum class DebugMode { None, GroupSolo, Solo, Muted, Here };

	bool childMode = false;
	MergeMode mergeMode = MergeMode::Add;
	PolygonMode polygonMode = PolygonMode::Quads;
	SelectionType selectionType = SelectionType::FaceIndex;
	int rangeStart = 0, rangeCount = 1;
	bool startFromBack = false;
	int everyNth = 1, startMod = 0;
	DebugMode imDebugMode = DebugMode::None;

	// Accepted in files, without effect.
	float area = 0.5f;
	int randomCount = 1;
	bool groupSoloMode = false, soloMode = false, muteMode = false, hereMode = false;
};

// One inset ring: its offset along the face normal, and its scale or inward distance.
struct InsetStepValues {
	enum class RimLoopMode { None, LoopIsShining, LoopIsDarken };
	float extrudeOffset = 0, insetOffset = 0;
	RimLoopMode loopMode = RimLoopMode::None; // accepted in files, without effect
};
struct InsetValues {
	enum class AlignMode { Scaling2Center, Absolute };
	enum class ExtrusionValueMode { AbsoluteFromStart, RelativeToPrevious };
	std::vector<InsetStepValues> insetSettings;
	AlignMode alignMode = AlignMode::Scaling2Center;
	ExtrusionValueMode extrusionValueMode = ExtrusionValueMode::AbsoluteFromStart;
	float hackInsetScaleAspect = 1, hackZShift = 0;

	// Accepted in files, without effect.
	ExtrusionValueMode insetValueMode = ExtrusionValueMode::AbsoluteFromStart;
	int ideaSegmentCount = 4;
};

// Selects edges to draw as glowing lines.
struct EdgeRuleSetting {
	enum class RimLoopMode {
		None,
		ExtrudeLoopBorders,    // the edges at which extrusion ring nthBorder begins
		ExtrudeSegmentBorders, // every nth edge that runs along the extrusion
		FaceOutline,
		BevelLoopBorders, // this and the next select nothing
		BevelSegmentBorders,
		AllEdges
	};
	RimLoopMode loopMode = RimLoopMode::None;
	int nthBorder = 0, offset = 0;
};
struct EdgeRuleValues {
	std::vector<EdgeRuleSetting> edgeRules;
	float aspectOfEnds = 1, baseScale = 0.2f;

	// Accepted in files, without effect.
	LightningCurve laserType = LightningCurve::Laser1;
	ColorSet color = ColorSet::Brown;
};

// Shared by flat shapes and solids.
struct ShapeValues {
	float globalScale = 1; // multiplies all lengths below
	float bevelZShift = 0; // depth of the bevel

	// Accepted in files, without effect.
	int BevelSubdivision = 0;
	float BevelRoundness = 0;
};

// For flat shapes: icons and frames.
struct FlatShapeValues {
	bool killFrontFaceNGON = false;          // drops the face and keeps only the glow around it
	float BakeAntialiasingDistance = 0.037f; // accepted in files, without effect
};

// For solids.
struct SingleMeshValues {
	PrimitiveTypes imPrimitive = PrimitiveTypes::None; // replaces the extruded outline
	bool makeFlippedMirrorSideAlso = false;            // the back is a copy of the front, not flat
	UVCreationMode1 uvFrontMode = UVCreationMode1::FitEachFace;
	Vec2 flipFaceUV{1, 1};
	bool flipBackFace = false;
	Vec2 uvWorldScale{1, 1};
	UVCreationMode2 uvBevelMode = UVCreationMode2::Quads;
	Vec2 flipBevelUV{1, 1};
	UVCreationMode3 uvExtrudeMode = UVCreationMode3::Quads;
	Vec2 flipExtrudeUV{1, 1};
	UVCreationMode3 uvInsetMode = UVCreationMode3::Quads;
	Vec2 flipInsetUV{1, 1};
	float extrusionDistance = 0;
	Curve extrusionCurve; // side profile over the depth; empty for straight sides
	float extrusionCurveScale = 1;
	NormalMode normalSmoothing = NormalMode::Remove;
	float normalFlatness = 0; // 0 smooth, 1 flat
	MeshAlignment partPreAlignment = MeshAlignment::None;
	float partPreScale = 1;
	float insetEffectScale = 0.01f;
	float explosionTriangleSize = 10; // 0: no explosion mesh; 100 or more: triangles are not split
	bool createRaycast2D = false;

	// Accepted in files, without effect.
	UVCreationInsetMode uvInsetBaseMode = UVCreationInsetMode::Quads;
	Vec2 flipInsetBaseUV{1, 1};
	bool keepFacesFlat = true;

	bool IsExtruded() const { return imPrimitive == PrimitiveTypes::None && extrusionDistance > 0; }
	bool IsMirrored() const { return imPrimitive == PrimitiveTypes::None && makeFlippedMirrorSideAlso; }
};

struct MesherSettings {
	ShapeValues shape;
	FlatShapeValues flat;
	const SingleMeshValues* solid = nullptr; // null for flat shapes
	const std::vector<SelectionSetting>* selection = nullptr;
	const InsetValues* insets = nullptr;
	const EdgeRuleValues* edges = nullptr;
	float bevelFinalExpandDistance = 0.018f; // bevel width; 0 for no bevel
	float vertexMergeThresholdForGlowLoops = 0.004f;

	float BevelZShift() const { return shape.bevelZShift * shape.globalScale; }
	float ExtrusionDistance() const {
		return solid && solid->IsExtruded() ? solid->extrusionDistance * shape.globalScale : 0;
	}
};
