#pragma once

#include "core/di/Initialize.h"
#include "storage/LocalStorage.h"
#include "storage/record/Dictionary.h"

namespace quillora::game {

struct NotificationsProfileData {
    Dictionary<std::uint8_t, std::uint16_t> CurrentNotificationContentIndices;  ///< by group

    static constexpr auto record = describe(ContainerId{4}, ClassId{5}, "NotificationsProfileData",
                                            field<2>(&NotificationsProfileData::CurrentNotificationContentIndices));
};

/// Remembers which text each group of reminders shows next, so that their wording changes.
class NotificationsProfileManager : public core::VInitializeBase {
public:
    /// It counts on without an end; the group's texts take turns.
    std::uint16_t GetCurrentNotificationIndexByGroup(std::uint8_t groupIndex) const;
    void IncrementCurrentNotificationIndexInGroup(std::uint8_t groupIndex);
    void Save() { _wrapper->WriteAsync(); }
    void ClearData();

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<storage::LazyDataWrapper<NotificationsProfileData>> _wrapper;

    REFLECT(NotificationsProfileManager, (core::VInitializeBase))
};

}  // namespace quillora::game
