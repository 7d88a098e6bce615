#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"
#include "engine/render/MeshFilter.h"

// One stroke of a letter: the band between two rails with the same number of points.
struct LogoStroke {
	float x = 0; // of the letter in the word
	std::vector<Vec2> left, right;
	bool closed = false; // the last points join the first, as in an O
};

// Builds the title from authored strokes: a beveled, extruded solid that faces -z, and the glowing lines around it.
// The letters are centered vertically and start at x = 0.
class LogoLettering : public EngBehavior {
	COMPONENT(LogoLettering, EngBehavior)

protected:
	void OnWake() override;

private:
	std::vector<LogoStroke> strokes;
	float height = 28;
	float shear = 0.2f;       // the italic slant
	float bevelWidth = 1.15f; // the bevel rises by as much towards the viewer
	float depth = 3.2f;       // of the side walls
	Ref<MeshFilter> metal, edges;
};
