#pragma once

// Copies the licence texts of what the game uses from others into the data folder, where the player finds them. Those
// that are there stay.
namespace FileIO_Licenses {
void initLicenses();
}
