#pragma once

#include "modules/common/leaderboard/LeaderboardRow.h"

namespace quillora::modules {

/// A leaderboard of any length, in which the player's row travels from the place that was seen last to the present one.
/// Until then it shows the old order. However that ends, the order is the present one.
class LeaderboardList : public engine::Component, public ui::IVirtualListSource {
public:
    struct Standing {
        int Count = 0;
        int Player = -1;               ///< the present place; -1 when the player isn't among them
        std::optional<int> Seen = {};  ///< the place before; none at the first visit
    };
    /// At its top, in the order that was seen last.
    void Show(const Standing& standing);
    /// Fresh rows in the present order. Who looks at them keeps the place.
    void Update(const Standing& standing);
    /// The player comes into the middle.
    void ShowPlayer(float seconds = 0, std::function<void()> onComplete = {});

    /// What goes with the player's row on its way; each may be none. The rows are those on the screen, the neighbour is
    /// the one that changes places with the player, if it is only that one.
    struct Company {
        std::function<engine::Motion(LeaderboardRow& player)> Before, WithLift;
        std::function<engine::Motion(LeaderboardRow& neighbour)> WithNeighbour;
        std::function<engine::Motion()> After;
        std::function<void(LeaderboardRow& player)> OnArrived;      ///< not when it was cut short
        engine::Ease Ease = engine::bezier(0.25f, 0.1f, 0.25f, 1);  ///< of the whole way
    };
    /// From the old place to the new one. Nothing moves when these are the same, or the old one isn't on the list.
    void PlayChange(Company company, std::function<void()> onComplete = {});
    void PlayChange() { PlayChange({}); }
    /// The same for a strip of a few rows: the others pass beneath the player's, which stays flat and, but for the
    /// list's ends, in its place.
    void PlayPassing(std::function<void()> onComplete = {});
    /// The present order, at once.
    void FinishChange();
    /// The list can't be scrolled meanwhile.
    bool IsAnimating() const { return _change.isActive() || _isGuided; }

    /// Who is shown there, by final place.
    int CompetitorAt(int index) const { return EntryAt(index).Competitor; }
    /// Again, after its size, the theme or what a row shows has changed.
    void Refresh();
    /// Of those on the screen; none for others.
    LeaderboardRow* RowAt(int index) const;
    ui::VirtualList& List() const { return *_list; }

    // What the list asks.
    int GetNumberOfCells() const override { return _standing.Count; }
    float GetCellViewSize(int) const override { return _rowHeight; }
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override;

private:
    enum class Order { Seen, SeenWithNewPlaces, Present };

    bool HasChange() const;
    LeaderboardRow::Entry EntryAt(int index) const;
    void FillRows();
    /// Rows between the two places make room as the player's passes.
    void ShiftRows(float share);
    void SetGuided(bool isGuided);
    /// Above the list, at the old place; none when nothing is to move.
    LeaderboardRow* LiftPlayer();
    /// The lifted row, the list and the rows between go together.
    engine::Motion Travel(float seconds);
    std::function<void()> Finishing(std::function<void()> onComplete);

    engine::Ref<ui::VirtualList> _list;
    engine::TemplateOf<LeaderboardRow> _rowPrefab;
    engine::Ref<engine::RectTransform> _traveller;  ///< where the player's row is while it travels, above the others
    float _rowHeight = 52;

    Standing _standing;
    Order _order = Order::Present;
    bool _isGuided = false;
    engine::Ref<LeaderboardRow> _lifted;
    engine::Animation _change{this};

    REFLECT(LeaderboardList, (engine::Component, ui::IVirtualListSource), _list, _rowPrefab, _traveller, _rowHeight)
};

}  // namespace quillora::modules
