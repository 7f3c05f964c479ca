#pragma once

#include <map>
#include <vector>

namespace quillora::widgets {

class MeWindowElementModel;

/// Knows which items stand in one block, and which of them are seen.
class MeWindowGroupsController {
public:
    using Members = std::vector<MeWindowElementModel*>;

    /// Items that are added in the order of their `GroupOrder` stay in it.
    void Add(MeWindowElementModel& model);
    void Remove(const MeWindowElementModel& model);
    /// The members of its group; none when it is in none.
    const Members* GroupOf(const MeWindowElementModel& model) const;
    bool HasGroup(const MeWindowElementModel& model) const { return GroupOf(model) != nullptr; }

    /// Also true without a group.
    bool IsOneVisibleElementInGroup(const MeWindowElementModel& model) const;
    bool IsFirstVisibleElement(const MeWindowElementModel& model) const;
    bool IsLastVisibleElement(const MeWindowElementModel& model) const;
    /// Whether none behind that place is shown.
    static bool IsLastVisibleElement(const Members& members, std::size_t index);

    /// In a button's group, shows the lines that stand behind a shown button and before something shown.
    void UpdateGroupLineVisibility(const MeWindowElementModel& model) const;

private:
    Members ShownWith(const MeWindowElementModel& model) const;

    std::map<int, Members> _groups;
};

}  // namespace quillora::widgets
