// The twelve color families in which everything that glows is drawn.
#pragma once

enum class ColorSet { Brown, Yellow, Green, Lime, Metallic, Aqua, Blue, Purple, Purple2, Pink, Red, Gray, Last };
