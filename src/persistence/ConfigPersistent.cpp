#include "persistence/ConfigPersistent.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "engine/base/PerApp.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/GyroRate.h"
#include "persistence/RecordFields.h"

template<> struct StoredFields<ConfigPersistentData::GyroSaveData> {
	using Gyro = ConfigPersistentData::GyroSaveData;
	static constexpr auto table =
		std::tuple(StoredField("_OBF_acc1X", &Gyro::OBF_acc1X), StoredField("_OBF_acc1Y", &Gyro::OBF_acc1Y),
				   StoredField("_OBF_acc1Z", &Gyro::OBF_acc1Z), StoredField("_OBF_gyro1Q", &Gyro::OBF_gyro1Q),
				   StoredField("_OBF_gyro1X", &Gyro::OBF_gyro1X), StoredField("_OBF_gyro1Y", &Gyro::OBF_gyro1Y),
				   StoredField("_OBF_gyro1Z", &Gyro::OBF_gyro1Z), StoredField("_OBF_gyroRate", &Gyro::OBF_gyroRate),
				   StoredField("_OBF_attRate", &Gyro::OBF_attRate),
				   StoredField("_OBF_gyroMovementRange", &Gyro::OBF_gyroMovementRange),
				   StoredField("_OBF_gyroSmoothness", &Gyro::OBF_gyroSmoothness),
				   StoredField("_OBF_flipTargetingX", &Gyro::OBF_flipTargetingX),
				   StoredField("_OBF_flipTargetingY", &Gyro::OBF_flipTargetingY),
				   StoredField("_OBF_flipMovementX", &Gyro::OBF_flipMovementX),
				   StoredField("_OBF_flipMovementY", &Gyro::OBF_flipMovementY));
};

template<> struct StoredFields<ConfigPersistentData> {
	using Config = ConfigPersistentData;
	static constexpr auto table = std::tuple(
		StoredField("_OBF_batterySave", &Config::OBF_batterySave), StoredField("_OBF_language", &Config::OBF_language),
		StoredField("_OBF_hasLoggedInOnce", &Config::OBF_hasLoggedInOnce),
		StoredField("_OBF_musicVolume", &Config::OBF_musicVolume),
		StoredField("_OBF_sfxVolume", &Config::OBF_sfxVolume),
		StoredField("_OBF_notificationsAsked", &Config::OBF_notificationsAsked),
		StoredField("_OBF_notificationsDisabled", &Config::OBF_notificationsDisabled),
		StoredField("_OBF_gyroSaveData", &Config::gyro_),
		StoredField("_OBF_splitShortEdge", &Config::OBF_splitShortEdge),
		StoredField("_OBF_gyroEffects", &Config::OBF_gyroEffects),
		StoredField("_OBF_vibrationMode", &Config::OBF_vibrationMode),
		StoredField("_OBF_socialLoginDisable", &Config::OBF_socialLoginDisable),
		StoredField("_OBF_splitLongEdge", &Config::OBF_splitLongEdge),
		StoredField("_OBF_localPlayerCount", &Config::OBF_localPlayerCount));
};
template bool ToBson(const ConfigPersistentData&, std::vector<uint8_t>&);
template bool FromBson(std::span<const uint8_t>, ConfigPersistentData&);

namespace {
void OnFocusEvent(bool focus) {
	if (!focus) ConfigPersistent::DoSaveNOWIfNeeded();
}
} // namespace

int32_t ConfigPersistentData::GyroRate() const { return SensorManager::ClampedRateValue(gyro_.OBF_gyroRate); }

void ConfigPersistentData::SetGyroRate(int32_t rate) {
	gyro_.OBF_gyroRate = gyro_.OBF_attRate = SensorManager::ClampedRateValue(rate);
	Dirty();
}

void ConfigPersistentData::SetGyroDrift(float quality, Vec3 drift) {
	gyro_.OBF_gyro1Q = quality;
	gyro_.OBF_gyro1X = drift.x;
	gyro_.OBF_gyro1Y = drift.y;
	gyro_.OBF_gyro1Z = drift.z;
	Dirty();
}

void ConfigPersistentData::SetAccDrift(Vec3 drift) {
	gyro_.OBF_acc1X = drift.x;
	gyro_.OBF_acc1Y = drift.y;
	gyro_.OBF_acc1Z = drift.z;
	Dirty();
}

void ConfigPersistentData::ResetGyroSettings() {
	gyro_.OBF_gyroRate = 120;
	gyro_.OBF_attRate = 60;
	gyro_.OBF_gyroMovementRange = DEFAULT_MOVEMENT_RANGE;
	gyro_.OBF_gyroSmoothness = 0;
	gyro_.OBF_flipTargetingX = gyro_.OBF_flipTargetingY = gyro_.OBF_flipMovementX = gyro_.OBF_flipMovementY = 0;
	Dirty();
}

namespace ConfigPersistent {
ConfigPersistentData& Saved() { return PerApp<ConfigPersistentData>(); }

void LoadGameConfig() {
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	ExecutionOrderPre::FocusListeners().Add<&OnFocusEvent>();
	if (FileIO::JSONLoadFile(GameRuntimeSetup::gameConfigFilename, Saved())) {
		GameRuntimeSetup::Battery_UserMode();
	} else {
		Saved() = ConfigPersistentData();
		SaveNOW();
	}
}

void SaveNOW() {
	if (FileIO::JSONSaveFile(GameRuntimeSetup::gameConfigFilename, Saved())) Saved().ClearDirty();
}

void DoSaveNOWIfNeeded() {
	if (GameRuntimeSetup::IsGameInitialized() && Saved().IsDirty()) SaveNOW();
}
} // namespace ConfigPersistent
