// Version information that only mobile platforms provide. These are its values on the desktop.
#pragma once

#include <string_view>

namespace DeviceInfo {
constexpr int getAndroidSDKVersion() { return 0; }
} // namespace DeviceInfo

namespace BundleVersionBindings {
constexpr std::string_view BundleVersion() { return {}; }
constexpr std::string_view ShortVersion() { return {}; }
} // namespace BundleVersionBindings
