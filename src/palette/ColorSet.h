// The twelve families of colour that all light of the game is drawn in.
#pragma once

enum class ColorSet { Brown, Yellow, Green, Lime, Metallic, Aqua, Blue, Purple, Purple2, Pink, Red, Gray, Last };
