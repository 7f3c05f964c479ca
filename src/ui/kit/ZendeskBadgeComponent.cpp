/*
 * Keeps a badge in step with the support service's message count, and hides it when there is no
 * such service.
 */
#include "ui/kit/ZendeskBadgeComponent.h"

#include "shell/services/ZendeskWrapper.h"
#include "ui/kit/Services.h"

namespace quillora::kit {

void ShowBadgeCount(engine::Object& badge, engine::Label& text, int count) {
    badge.setActive(count > 0);
    text.setText(count > 0 ? std::to_string(count) : "");
}

void ZendeskBadgeComponent::Init() {
    const auto support = FindService<shell::ZendeskWrapper>();
    if (!support) return ShowCount(0);
    _countChanged.end();
    _countChanged = support->MessagesCountChanged.subscribe(this, &ZendeskBadgeComponent::ShowCount);
    // The answer arrives through the subscription made above; until then the count already held is
    // shown.
    support->RequestUnreadMessagesCount();
    ShowCount(support->MessagesCount());
}

}  // namespace quillora::kit
