#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace quillora::postcard {

/// For developers: a column with an event's id and buttons that move its progress.
class PostcardEventScreenDebug {
public:
    using Action = std::function<void()>;

    /// In place of all that is below `root`.
    PostcardEventScreenDebug(engine::RectTransform& root, std::uint32_t eventId, Action plusLevel, Action minusLevel,
                             Action completeAllButOne);

    void Subscribe();
    void Unsubscribe() { _clicks.end(); }

private:
    std::vector<std::pair<engine::Ref<engine::Button>, Action>> _buttons;
    engine::Subscriptions _clicks;
};

}  // namespace quillora::postcard
