#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "game/hint_button/LivesBarBase.h"

namespace quillora::session {

/// Three grey crosses; each mistake turns one round and makes it red.
class LivesBarCrosses : public game::LivesBarBase {
public:
    static constexpr int Places = 3;

    void SetCount(int mistakes) override;

    std::vector<engine::Ref<engine::Object>> Grays, Reds;

private:
    int _mistakes = 0;

    REFLECT(LivesBarCrosses, (game::LivesBarBase), Grays, Reds)
};

/// Hearts that fill from the left and empty from the right, one after the other.
class LivesBarHearts : public game::LivesBarBase {
public:
    /// Throws `std::out_of_range` for more hearts than there are, or fewer than none.
    void SetCount(int count) override;

private:
    void Initialize(int places);
    void Exchange(int place, bool toFull, float delay);

    std::vector<engine::Ref<engine::Image>> _itemsInactive, _itemsActive;
    std::vector<engine::Playing> _changes;  // of each place; none before the first count
    int _current = 0;

    REFLECT(LivesBarHearts, (game::LivesBarBase), _itemsInactive, _itemsActive)
};

}  // namespace quillora::session
