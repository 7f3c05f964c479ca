#pragma once

#include "engine/motion/Tween.h"
#include "engine/text/Label.h"

namespace quillora::board {

class GridCellView;

/// For a tile that fades while the cell beneath shows its letter already. Of two that are half seen neither could be
/// read: the tile's stays whole until this ends, and becomes the one in the cell on the way.
engine::Tween<float> SettleLetter(engine::Label& letter, engine::Ref<GridCellView> cell);

}  // namespace quillora::board
