#pragma once

#include "engine/base/Event.h"
#include "engine/text/Label.h"

namespace quillora::kit {

/// Shows a count on a badge, which is hidden below 1.
void ShowBadgeCount(engine::Object& badge, engine::Label& text, int count);

/// The number of the support desk's unread replies. "kit/settings_button" has one.
class ZendeskBadgeComponent : public engine::Component {
public:
    /// Asks for the number, and follows it from now on.
    void Init();

private:
    void ShowCount(int count) { ShowBadgeCount(*_settingsNewMessagesBadge, *_settingsNewMessagesText, count); }

    engine::Ref<engine::Object> _settingsNewMessagesBadge;
    engine::Ref<engine::Label> _settingsNewMessagesText;
    engine::Subscription _countChanged;

    REFLECT(ZendeskBadgeComponent, (engine::Component), _settingsNewMessagesBadge, _settingsNewMessagesText)
};

}  // namespace quillora::kit
