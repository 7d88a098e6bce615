#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/render/MeshRenderer.h"
#include "visuals/effects/LogoMaterials.h"

// The 3D title over the main menu. It flies between a hidden and a shown anchor, while a highlight sweeps back and
// forth across its metal and its glowing edges.
class LogoAnimator : public KeshBehavior, public IKeshUpdate_UpdateSingle {
	COMPONENT(LogoAnimator, KeshBehavior)

public:
	enum class AnimDirection { None, GoOut, ComeIn };

	// Both reverse a running flight from where it is.
	void Show() { animDirection = AnimDirection::ComeIn; }
	void Hide() { animDirection = AnimDirection::GoOut; }
	void ForceHide(); // without the flight

	float FlyPosition() const { return currentLerpPosition; } // 0 shown, 1 hidden

protected:
	void OnStart() override;
	void OnUpdate() override;

private:
	void Fly(float seconds);
	void UpdatePlacement();
	void UpdateGlow();

	ColorSet glowColor = ColorSet::Metallic;
	RimCurve glowFalloff = RimCurve::Thick3;
	ColorSet metalColor = ColorSet::Brown;
	LightningCurve metalFalloff = LightningCurve::Laser1;

	Ref<SceneObject> animRoot; // its first child holds the meshes
	Ref<SceneObject> flyShowLocation, flyHideLocation;
	float logoFlySpeed = 0.3f; // flights per second

	// Tilt (shown, hidden) in degrees and scale, each for a 4:3 and for a 2.16:1 screen.
	Vec2 logoShowHideAngle_43{-4.01f, -4.01f};
	Vec2 logoShowHideAngle_216{-3.79f, -3.79f};
	Ref<SceneObject> tformLogoAngle;
	float logoScaleOn43 = 0.06461656f, logoScaleOn216 = 0.08694806f;
	std::vector<Ref<MeshRenderer>> allLogoMeshRenderers;

	Vec2 glowBrightSpotMovingRange{-12, 12}; // view-space x
	float glowBrightSpeed = 1.5f;            // radians per second
	float glowEdgeReflectionCubeRotationSpeed = 0.2f;
	float glowCenterGlowFalloff = 0.5f;

	AnimDirection animDirection = AnimDirection::None;
	float currentLerpPosition = 1;
	float sweepAngle_ = 0, swayAngle_ = 0; // the phases of the highlight's movements, in radians
	LogoMaterials materials_;
	float prevpingpong = 0; // the highlight's last position
	float diffuseAngle = 0; // of the metal's reflections, in radians
};
