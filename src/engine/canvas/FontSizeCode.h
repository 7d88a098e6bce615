#pragma once

// The size class of a label; `Ignore` leaves it its own font size.
enum class FontSizeCode { Ignore, Small, Medium, Big, Large, End = Large };
