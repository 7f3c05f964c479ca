/*
 * Turns the hub's data into one flat list of rows and serves them to the virtual list. `GetCells`
 * lays out the sections in order: running games, friends, finished games, with headers and gaps as
 * rows of their own. `MultiplayerScroller` then keeps that vector, and answers the list's
 * questions from it by index.
 */
#include "modules/multiplayer/ui/hub/MultiplayerCells.h"

#include "core/screen/ScreenUtils.h"

namespace quillora::multiplayer {

namespace {

using Cells = std::vector<MultiplayerCellData>;

constexpr float HeaderSize = 22, SpaceBelowHeader = 12, SpaceBelowSection = 24;
constexpr float ActiveGamesSize = 202, FinishedGameSize = 84, FriendSize = 68;

/// The highest priority first; equal ones stay in their order.
template <class Data>
std::vector<Data> Sorted(const Dictionary<std::string, Data>& all) {
    std::vector<Data> sorted;
    for (const auto& [id, data] : all) sorted.push_back(data);
    std::ranges::stable_sort(sorted, std::greater(), &Data::Priority);
    return sorted;
}

ui::ButtonRounding RoundingOf(std::size_t index, std::size_t count) {
    using enum ui::ButtonRounding;
    // The lone row must be tested first, or it would count as a top. Three rows get Top, None and
    // Bottom.
    return count == 1 ? Around : index == 0 ? Top : index + 1 == count ? Bottom : None;
}

void AddHeader(Cells& cells, HeaderCell header) {
    cells.push_back({std::move(header), HeaderSize});
    cells.push_back({EmptySpaceCell(), SpaceBelowHeader});
}

/// A row for each entry.
template <class Data, class F>
void AddSection(Cells& cells, const char* textKey, const Dictionary<std::string, Data>& all, float size, F rowOf) {
    // A section without entries leaves neither a header nor a gap.
    if (all.empty()) return;
    AddHeader(cells, {textKey});
    const std::vector<Data> sorted = Sorted(all);
    for (std::size_t i = 0; i < sorted.size(); ++i)
        cells.push_back({rowOf(sorted[i]), size, RoundingOf(i, sorted.size())});
    cells.push_back({EmptySpaceCell(), SpaceBelowSection});
}

}  // namespace

Cells GetCells(const GameHubData& hub, const std::string& playerName, ItemClick onGameClick, ItemClick onFriendClick) {
    Cells cells;
    // Must come before the margin is added: that row alone would make
    // `MultiplayerScroller::IsEmpty` false, and the window would show a blank list in place of its
    // notice.
    if (hub.ActiveGames.empty() && hub.Friends.empty() && hub.FinishedGames.empty()) return cells;
    cells.push_back({EmptySpaceCell(), core::ScreenUtils::IsTablet() ? 24.f : 16.f});
    if (!hub.ActiveGames.empty()) {
        AddHeader(cells, {"multiplayer_active_games", static_cast<int>(hub.ActiveGames.size())});
        // All running games share this one row, which scrolls by itself; the other sections have a
        // row for each entry.
        cells.push_back({ActiveGamesCell{Sorted(hub.ActiveGames), std::move(onGameClick)}, ActiveGamesSize});
        cells.push_back({EmptySpaceCell(), SpaceBelowSection});
    }
    // Each friend's row gets its own copy of the callback, so it can't be moved as the one for
    // games is.
    AddSection(cells, "multiplayer_start_new_game", hub.Friends, FriendSize,
               [&](const FriendData& data) { return FriendCell{data, onFriendClick}; });
    AddSection(cells, "multiplayer_finished_games", hub.FinishedGames, FinishedGameSize,
               [&](const FinishedGameData& data) { return FinishedGameCell{playerName, data}; });
    return cells;
}

void MultiplayerScroller::SetCells(Cells cells, float normalizedScrollPosition, bool clearAll) {
    // Replaced before the reload, during which the list may ask for counts, sizes and views.
    _cells = std::move(cells);
    if (clearAll) _scroller->ClearAll();
    _scroller->SetSource(this);
    _scroller->Reload(normalizedScrollPosition);
}

ui::VirtualListCell& MultiplayerScroller::GetCellView(ui::VirtualList& list, int dataIndex) {
    const MultiplayerCellData& cell = _cells.at(dataIndex);
    // The variant's index chooses the template, so a new alternative in `What` needs a template at
    // the same place in `_cellViews`. A header, for instance, is alternative 1 and takes the
    // second template.
    auto& view = static_cast<MultiplayerScrollerCellView&>(list.GetCellView(*_cellViews.at(cell.What.index()).asset()));
    view.SetData(cell);
    return view;
}

}  // namespace quillora::multiplayer
