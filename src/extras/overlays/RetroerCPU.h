#pragma once

#include "engine/render/MeshRenderer.h"

// When it starts, replaces the texture of a quad with a copy in a 16-color palette. Colors between two palette entries
// become a checkerboard of both.
class RetroerCPU : public Component {
	COMPONENT(RetroerCPU, Component)
public:
	static constexpr int VOLUMEDIM = 32, VOLUMESHIFT = 3;
	static constexpr Color32 retroPalette[] = {{20, 12, 28},    {68, 36, 52},    {48, 52, 109},   {78, 74, 78},
											   {133, 76, 48},   {52, 101, 36},   {208, 70, 72},   {117, 113, 97},
											   {89, 125, 206},  {210, 125, 44},  {133, 149, 161}, {109, 170, 44},
											   {210, 170, 153}, {109, 194, 202}, {218, 212, 94},  {222, 238, 214}};

	Ref<MeshRenderer> quadOrig; // shows the original for comparison; left alone
	Ref<MeshRenderer> quadRetro;

private:
	void OnStart() override;
	static void process(const Texture& source, Texture& retro);
};
