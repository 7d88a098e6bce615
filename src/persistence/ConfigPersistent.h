// The saved settings of this device: volumes, battery saving, steering and its calibration. Setters mark them dirty.
#pragma once

#include "engine/base/Math.h"

#include <string>
#include <string_view>

template<class T> struct StoredFields;

class ConfigPersistentData {
public:
	float MusicVolume() const { return Clamp01(OBF_musicVolume); }
	void SetMusicVolume(float volume) { Change(OBF_musicVolume, Clamp01(volume)); }
	float SfxVolume() const { return Clamp01(OBF_sfxVolume); }
	void SetSfxVolume(float volume) { Change(OBF_sfxVolume, Clamp01(volume)); }

	std::string_view Language() const { return "eng"; }
	bool BatterySave() const { return OBF_batterySave != 0; }

	bool IsSocialDisabled() const { return OBF_socialLoginDisable != 0; } // no sign-in to the games service
	void SetIsSocialDisabled(bool on) { Change(OBF_socialLoginDisable, int32_t(on)); }
	void SetHasLoggedInOnce(bool on) { Change(OBF_hasLoggedInOnce, int32_t(on)); }

	int32_t LocalPlayerCount() const { return OBF_localPlayerCount; }

	// The motion sensors' sampling rate in Hz, 30 to 120.
	int32_t GyroRate() const;
	void SetGyroRate(int32_t rate);

	// How the ship responds to turning the device.
	static constexpr float DEFAULT_MOVEMENT_RANGE = 0.5f;
	float GyroMovementRange() const { return Clamp01(gyro_.OBF_gyroMovementRange); }
	void SetGyroMovementRange(float range) { Change(gyro_.OBF_gyroMovementRange, Clamp01(range)); }
	float GyroSmoothness() const { return Clamp01(gyro_.OBF_gyroSmoothness); }
	void SetGyroSmoothness(float smoothness) { Change(gyro_.OBF_gyroSmoothness, Clamp01(smoothness)); }
	bool GyroFlipTargetingX() const { return gyro_.OBF_flipTargetingX != 0; }
	void SetGyroFlipTargetingX(bool on) { Change(gyro_.OBF_flipTargetingX, int32_t(on)); }
	bool GyroFlipTargetingY() const { return gyro_.OBF_flipTargetingY != 0; }
	void SetGyroFlipTargetingY(bool on) { Change(gyro_.OBF_flipTargetingY, int32_t(on)); }
	bool GyroFlipMovementX() const { return gyro_.OBF_flipMovementX != 0; }
	void SetGyroFlipMovementX(bool on) { Change(gyro_.OBF_flipMovementX, int32_t(on)); }
	bool GyroFlipMovementY() const { return gyro_.OBF_flipMovementY != 0; }
	void SetGyroFlipMovementY(bool on) { Change(gyro_.OBF_flipMovementY, int32_t(on)); }

	// The sensors' bias at rest, measured by the calibration.
	Vec3 GyroDrift() const { return {gyro_.OBF_gyro1X, gyro_.OBF_gyro1Y, gyro_.OBF_gyro1Z}; }
	float GyroQuality() const { return gyro_.OBF_gyro1Q; }
	void SetGyroDrift(float quality, Vec3 drift);

	void ResetGyroSettings();                                        // keeps the calibration
	bool HasGyroSettings() const { return gyro_.OBF_gyroRate != 0; } // false until the first reset

	void Dirty() { _dirty = true; }
	bool IsDirty() const { return _dirty; }
	void ClearDirty() { _dirty = false; }

	// --- Not called by the game

	void SetBatterySave(bool on) { Change(OBF_batterySave, int32_t(on)); }
	bool NotificationsAsked() const { return OBF_notificationsAsked != 0; }
	void SetNotificationsAsked(bool on) { Change(OBF_notificationsAsked, int32_t(on)); }
	bool IsNotificationsDisabled() const { return OBF_notificationsDisabled != 0; }
	void SetIsNotificationsDisabled(bool on) { Change(OBF_notificationsDisabled, int32_t(on)); }
	bool HasLoggedInOnce() const { return OBF_hasLoggedInOnce != 0; }

	int32_t VibratonMode() const { return OBF_vibrationMode; }
	void SetVibratonMode(int32_t mode) { Change(OBF_vibrationMode, mode); }
	bool GyroEffects() const { return OBF_gyroEffects != 0; } // pages tilt with the device
	void SetGyroEffects(bool on) { Change(OBF_gyroEffects, int32_t(on)); }

	void SetLocalPlayerCount(int32_t count) { Change(OBF_localPlayerCount, count); }
	bool SplitShortEdge() const { return OBF_splitShortEdge; }
	void SetSplitShortEdge(bool on) { Change(OBF_splitShortEdge, on); }
	bool SplitLongEdge() const { return OBF_splitLongEdge; }
	void SetSplitLongEdge(bool on) { Change(OBF_splitLongEdge, on); }

	int32_t AttRate() const { return GyroRate(); } // the attitude shares the gyroscope's rate

	// The accelerometer's bias at rest.
	Vec3 AccDrift() const { return {gyro_.OBF_acc1X, gyro_.OBF_acc1Y, gyro_.OBF_acc1Z}; }
	void SetAccDrift(Vec3 drift);

private:
	template<class T> friend struct StoredFields;

	struct GyroSaveData {
		float OBF_acc1X = 0, OBF_acc1Y = 0, OBF_acc1Z = 0;
		float OBF_gyro1Q = 0;
		float OBF_gyro1X = 0, OBF_gyro1Y = 0, OBF_gyro1Z = 0;
		int32_t OBF_gyroRate = 0, OBF_attRate = 0;
		float OBF_gyroMovementRange = 0, OBF_gyroSmoothness = 0;
		int32_t OBF_flipTargetingX = 0;
		int32_t OBF_flipTargetingY = 0;
		int32_t OBF_flipMovementX = 0;
		int32_t OBF_flipMovementY = 0;
	};

	template<class T> void Change(T& stored, T value) {
		if (stored == value) return;
		stored = value;
		_dirty = true;
	}

	bool _dirty = false;
	float OBF_musicVolume = 0.75f, OBF_sfxVolume = 1;
	std::string OBF_language = "eng";
	int32_t OBF_batterySave = 0;
	int32_t OBF_notificationsAsked = 0;
	int32_t OBF_notificationsDisabled = 0;
	int32_t OBF_socialLoginDisable = 0, OBF_hasLoggedInOnce = 0;
	int32_t OBF_vibrationMode = 0, OBF_gyroEffects = 0;
	GyroSaveData gyro_;
	int32_t OBF_localPlayerCount = 1;
	bool OBF_splitShortEdge = false, OBF_splitLongEdge = false;
};

// Loading and conditional saving do nothing before GameRuntimeSetup::IsGameInitialized.
namespace ConfigPersistent {
ConfigPersistentData& Saved();
void LoadGameConfig(); // falls back to the defaults and saves them
void SaveNOW();
void DoSaveNOWIfNeeded();
} // namespace ConfigPersistent
