/*
 * Keeps an ordered list of item pointers for each group id and answers questions about visibility
 * by asking the rows at that moment. No answer is cached, so it holds only until a row is shown or
 * hidden. The items aren't owned here: one has to be removed before it is destroyed, and needs its
 * row before visibility is asked about.
 */
#include "ui/widgets/profile/MeWindowGroupsController.h"

#include "ui/widgets/profile/MeWindowControls.h"

namespace quillora::widgets {

namespace {

bool IsShown(const MeWindowElementModel* model) {
    return model->SpawnedControl->IsShown();
}

bool IsButton(const MeWindowElementModel* model) {
    return dynamic_cast<MeWindowControlButton*>(model->SpawnedControl.get()) != nullptr;
}

}  // namespace

void MeWindowGroupsController::Add(MeWindowElementModel& model) {
    // Ids below 1 mean no group. They never reach the map, so GroupOf finds nothing for them.
    if (model.Settings->GroupId < 1) return;
    Members& members = _groups[model.Settings->GroupId];
    // Before the last one that isn't ahead of it, but never at the front.
    std::size_t place = members.size();
    // Orders 1 and 2 followed by a new 3 find no match, so 3 goes to the end. A second 2 would go
    // before the first.
    for (std::size_t i = 1; i < members.size(); ++i)
        if (members[i]->Settings->GroupOrder >= model.Settings->GroupOrder) place = i;
    members.insert(members.begin() + static_cast<std::ptrdiff_t>(place), &model);
}

void MeWindowGroupsController::Remove(const MeWindowElementModel& model) {
    // The emptied list stays in the map, so GroupOf can return a group without members.
    for (auto& [id, members] : _groups) std::erase(members, &model);
}

const MeWindowGroupsController::Members* MeWindowGroupsController::GroupOf(const MeWindowElementModel& model) const {
    const auto group = _groups.find(model.Settings->GroupId);
    return group == _groups.end() ? nullptr : &group->second;
}

MeWindowGroupsController::Members MeWindowGroupsController::ShownWith(const MeWindowElementModel& model) const {
    Members shown;
    if (const Members* members = GroupOf(model)) std::ranges::copy_if(*members, std::back_inserter(shown), IsShown);
    return shown;
}

bool MeWindowGroupsController::IsOneVisibleElementInGroup(const MeWindowElementModel& model) const {
    return !HasGroup(model) || ShownWith(model).size() == 1;
}

bool MeWindowGroupsController::IsFirstVisibleElement(const MeWindowElementModel& model) const {
    const Members shown = ShownWith(model);
    // Without a group the list is empty, and front() must not be called on it.
    return !shown.empty() && shown.front() == &model;
}

bool MeWindowGroupsController::IsLastVisibleElement(const MeWindowElementModel& model) const {
    const Members shown = ShownWith(model);
    return !shown.empty() && shown.back() == &model;
}

bool MeWindowGroupsController::IsLastVisibleElement(const Members& members, std::size_t index) {
    // For the last index the range is empty, which gives true.
    return std::none_of(members.begin() + static_cast<std::ptrdiff_t>(index) + 1, members.end(), IsShown);
}

void MeWindowGroupsController::UpdateGroupLineVisibility(const MeWindowElementModel& model) const {
    const Members* members = GroupOf(model);
    if (!members || !IsButton(&model)) return;
    bool followsButton = false;
    for (std::size_t i = 0; i < members->size(); ++i) {
        const MeWindowElementModel* member = (*members)[i];
        MeWindowControl& row = *member->SpawnedControl;
        if (!IsButton(member) && followsButton && !IsLastVisibleElement(*members, i)) {
            row.ShowLogic();
            row.Subscribe();
        } else if (!IsButton(member)) {
            row.Unsubscribe();
            row.HideLogic();
        }
        // Read after the row was shown or hidden, so a line just shown clears the flag and a
        // second line can't follow it directly. Hidden rows leave the flag alone. With button,
        // line, hidden button, line, button, only the first line is shown.
        if (row.IsShown()) followsButton = IsButton(member);
    }
}

}  // namespace quillora::widgets
