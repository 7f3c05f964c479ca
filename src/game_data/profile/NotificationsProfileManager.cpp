/*
 * Keeps a running text index per reminder group in a save that is opened at initialization. The
 * other methods use that wrapper, so OnInitialize must come first; changes are then written in the
 * background.
 */
#include "game_data/profile/NotificationsProfileManager.h"

#include "core/di/ProjectContext.h"
#include "game_data/saves/LocalDataManagerBase.h"

namespace quillora::game {

void NotificationsProfileManager::OnInitialize() {
    _wrapper = OpenSave<storage::LazyDataWrapper<NotificationsProfileData>>(
        *core::ProjectContext::GetInstance<storage::LocalStorage>(), "NotificationsProfileData");
    SetInitialized();
}

std::uint16_t NotificationsProfileManager::GetCurrentNotificationIndexByGroup(std::uint8_t groupIndex) const {
    // A group that was never counted has no entry and starts at 0.
    const auto* index = _wrapper->Data().CurrentNotificationContentIndices.find(groupIndex);
    return index ? *index : 0;
}

void NotificationsProfileManager::IncrementCurrentNotificationIndexInGroup(std::uint8_t groupIndex) {
    // The index has 16 bits, so 65535 is followed by 0.
    ++_wrapper->Data().CurrentNotificationContentIndices[groupIndex];
    Save();
}

void NotificationsProfileManager::ClearData() {
    _wrapper->Data().CurrentNotificationContentIndices.clear();
    Save();
}

}  // namespace quillora::game
