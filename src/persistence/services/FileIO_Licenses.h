#pragma once

// Copies the third-party license texts into the data folder, where the player can read them. Existing files are kept.
namespace FileIO_Licenses {
void initLicenses();
} // namespace FileIO_Licenses
