#pragma once

#include <variant>

#include "modules/multiplayer/data/SavedRecords.h"
#include "ui/framework/controls/display/RoundedRows.h"
#include "ui/framework/lists/VirtualList.h"

namespace quillora::multiplayer {

/// By a room or a user.
using ItemClick = std::function<void(const std::string& id)>;

struct EmptySpaceCell {};
struct HeaderCell {
    std::string TextKey;
    std::optional<int> Parameter;  ///< for the text's place
};
struct ActiveGamesCell {
    std::vector<ActiveGameData> Games;
    ItemClick OnClick;
};
struct FinishedGameCell {
    std::string PlayerName;
    FinishedGameData Data;
};
struct FriendCell {
    FriendData Data;
    ItemClick OnClick;
};

/// A row of the window's list.
struct MultiplayerCellData {
    std::variant<EmptySpaceCell, HeaderCell, ActiveGamesCell, FinishedGameCell, FriendCell> What;
    float Size = 0;
    ui::ButtonRounding Rounding = ui::ButtonRounding::None;  ///< by its place in its section
};

/// All rows for what the device knows. Empty when there is nobody to play with and nothing to look back on.
std::vector<MultiplayerCellData> GetCells(const GameHubData& hub, const std::string& playerName, ItemClick onGameClick,
                                          ItemClick onFriendClick);

class MultiplayerScrollerCellView : public ui::VirtualListCell {
public:
    virtual void SetData(const MultiplayerCellData& cell) = 0;

private:
    REFLECT(MultiplayerScrollerCellView, (ui::VirtualListCell))
};

/// The window's list. Each kind of row has a template.
class MultiplayerScroller : public engine::Component, public ui::IVirtualListSource {
public:
    /// At 0 the list begins, and at 1 it ends. `clearAll` makes new views for all rows.
    void SetCells(std::vector<MultiplayerCellData> cells, float normalizedScrollPosition, bool clearAll = false);
    bool IsEmpty() const { return _cells.empty(); }
    ui::VirtualList& Scroller() const { return *_scroller; }
    engine::ScrollView& ScrollRect() const { return _scroller->ScrollView(); }
    float NormalizedScrollPosition() const { return _scroller->NormalizedScrollPosition(); }

    int GetNumberOfCells() const override { return static_cast<int>(_cells.size()); }
    float GetCellViewSize(int dataIndex) const override { return _cells.at(dataIndex).Size; }
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override;

private:
    engine::Ref<ui::VirtualList> _scroller;
    /// In the order of `MultiplayerCellData::What`.
    std::vector<engine::TemplateOf<MultiplayerScrollerCellView>> _cellViews;
    std::vector<MultiplayerCellData> _cells;

    REFLECT(MultiplayerScroller, (engine::Component), _scroller, _cellViews)
};

}  // namespace quillora::multiplayer
