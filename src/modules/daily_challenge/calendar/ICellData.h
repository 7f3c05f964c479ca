#pragma once

namespace quillora::daily {

/// The templates of the calendar's list.
enum class DailyChallengeScrollCellType { CalendarMonth = 1 };

/// An entry of the calendar's list.
class ICellData {
public:
    virtual ~ICellData() = default;
    /// Along the list.
    virtual float GetCellSize() const = 0;
    /// Which template shows it.
    virtual int GetPrefabId() const = 0;
};

}  // namespace quillora::daily
