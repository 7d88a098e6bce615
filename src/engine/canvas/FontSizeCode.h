#pragma once

// A label's size class. With `Ignore` the label uses its own font size.
enum class FontSizeCode { Ignore, Small, Medium, Big, Large, End = Large };
