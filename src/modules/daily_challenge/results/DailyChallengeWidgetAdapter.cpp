#include "modules/daily_challenge/results/DailyChallengeWidgetAdapter.h"

namespace quillora::daily {

using Widget = widgets::AbstractWidgetController;
using LegacyWidget = ui::AbstractWidgetController;

void DailyChallengeWidgetAdapter::CreateInstance(engine::Object& parent) {
    Instance = &_pair.WidgetPrefab.instantiate(&parent);
    TakeOver(Instance->OnShow, Instance->OnHide);
}

void DailyChallengeWidgetAdapter::Initialize() {
    Tell(&Widget::Initialize, _pair.Data);
}

void DailyChallengeWidgetAdapter::OnWidgetTerminationRequest(const widgets::NimboWidgetId& id) {
    Tell(&Widget::OnWidgetTerminationRequest, id);
}

void DailyChallengeWidgetAdapter::OnScreenShow() {
    Tell(&Widget::OnScreenShow);
}

void DailyChallengeWidgetAdapter::OnScreenHide() {
    Tell(&Widget::OnScreenHide);
}

void DailyChallengeWidgetLegacyAdapter::CreateInstance(engine::Object& parent) {
    Instance = &_pair.WidgetPrefab.instantiate(&parent);
    TakeOver(Instance->OnShow(), Instance->OnHide());
}

void DailyChallengeWidgetLegacyAdapter::Initialize() {
    Tell(&LegacyWidget::Init);
    Tell(&LegacyWidget::Initialize, _pair.Data);
}

}  // namespace quillora::daily
