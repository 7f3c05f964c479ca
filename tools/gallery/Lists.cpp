/*
 * Feeds sample data to controls on the same object: one component is the source of a virtual list,
 * the other gives a progress ring a fixed value. The list asks its source for the count, the sizes
 * and the cells, so the source must be set before the list is loaded.
 */
#include "engine/base/Registration.h"
#include "engine/text/Label.h"
#include "modules/common/progress/ProgressRing.h"
#include "ui/framework/lists/VirtualList.h"

namespace gallery {

using namespace quillora;

/// Ten thousand rows.
class ListExample : public engine::Component, public ui::IVirtualListSource {
public:
    int GetNumberOfCells() const override { return 10'000; }
    float GetCellViewSize(int) const override { return 44; }
    ui::VirtualListCell& GetCellView(ui::VirtualList& list, int dataIndex) override {
        ui::VirtualListCell& view = list.GetCellView(*_row);
        // The cell comes from the list, so its text is set on each call. Index 0 reads "Row 1".
        view.getInChildren<engine::Label>()->setText("Row " + std::to_string(dataIndex + 1));
        return view;
    }

protected:
    void onStarted() override {
        get<ui::VirtualList>()->SetSource(this);
        get<ui::VirtualList>()->Reload(0.5f);
    }

private:
    engine::Ref<engine::Template> _row;

    REFLECT(ListExample, (engine::Component), _row)
};

class RingExample : public engine::Component {
protected:
    void onStarted() override { get<modules::ProgressRing>()->SetProgress(_progress); }

private:
    float _progress = 0;

    REFLECT(RingExample, (engine::Component), _progress)
};

const engine::Registered<ListExample> listExample;
const engine::Registered<RingExample> ringExample;

}  // namespace gallery
