#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/assets/Template.h"

namespace quillora::widgets {

class AbstractWidgetController;
class NimboAbstractWidgetContent;
struct NimboAbstractWidgetControllerData;

/// Whose widget it is: a module's, of one kind of event, of one event.
struct NimboWidgetId {
    std::uint32_t SystemId = 0, SubsystemId = 0, ItemId = 0;

    friend bool operator==(const NimboWidgetId&, const NimboWidgetId&) = default;
};

/// With it a module asks a host screen to remove a widget.
using WidgetTerminationRequestDelegate = engine::Callback<void(const NimboWidgetId&)>;

struct NimboWidgetAnalyticsData {
    int GameMode = 0;        ///< of the host screen
    int WidgetPosition = 0;  ///< among the host's widgets, from 1; the host writes it
    /// The widget calls it each time it is shown.
    std::function<void(const NimboAbstractWidgetControllerData&)> WidgetShow;
};

/// Base of what a widget is initialised with.
struct NimboAbstractWidgetControllerData {
    NimboAbstractWidgetControllerData(NimboWidgetId id, NimboWidgetAnalyticsData analyticsData)
        : Id(id), AnalyticsData(std::move(analyticsData)) {}
    virtual ~NimboAbstractWidgetControllerData() = default;

    /// Tells the module that its widget is seen.
    void ReportShown() const {
        if (AnalyticsData.WidgetShow) AnalyticsData.WidgetShow(*this);
    }

    NimboWidgetId Id;
    NimboWidgetAnalyticsData AnalyticsData;
};

/// Base of what the content panel of a standard widget is initialised with.
struct NimboAbstractWidgetContentData {
    explicit NimboAbstractWidgetContentData(NimboWidgetId id) : Id(id) {}
    virtual ~NimboAbstractWidgetContentData() = default;

    NimboWidgetId Id;
    /// The widget sets it, and the content calls it when its height has changed.
    std::function<void()> ContentHeightUpdate;
};

/// What a module hands to a host screen.
struct NimboWidgetDataPair {
    engine::TemplateOf<AbstractWidgetController> WidgetPrefab;
    std::shared_ptr<NimboAbstractWidgetControllerData> Data;
};

struct NimboWidgetContentDataPair {
    engine::TemplateOf<NimboAbstractWidgetContent> ContentPrefab;
    std::shared_ptr<NimboAbstractWidgetContentData> Data;
};

}  // namespace quillora::widgets

template <>
struct std::hash<quillora::widgets::NimboWidgetId> {
    std::size_t operator()(const quillora::widgets::NimboWidgetId& id) const {
        return (std::size_t{id.SystemId} * 397 + id.SubsystemId) * 397 + id.ItemId;
    }
};
