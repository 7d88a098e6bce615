#pragma once

// The material kinds in the KeshMaterialSetups store.
enum class KeshMaterialType {
	None, // not from the store
	Rim,
	LevelObjects,
	LevelEnemy,
	LevelWalls,
	InfinitePlane,
	Collectible,
	EdgeLaser,
	EdgeLaser_Item,
	EdgeLaser_Vig,
	EdgeLaser_Fog_Vig,
	EdgeLaser_Fog2_Vig,
	ScreenFlareBright,
	ScreenFlareSimple,
	ScreenEffect,
	TriangleExplosion,
	FreeLaser,
	RimOpaque,
	SkyboxAdditive,
	SkyboxOpaque,
	SkyboxItem,
	SkyboxGrid,
	UIFontExtruder,
	UIFontExtruder_Mult,
	UIImageExtruder,
	UIImageRaw,
	UIGlow,
	UI_HUD,
	UI_HUD_Animated,
	UI_Shape_Add,
	UI_Shape_Mult,
	UI_Shape_Solid,
	UI_Shape_Darken,
	MetalGameLogo,
	MatDummyHidden, // draws nothing
	Last
};
