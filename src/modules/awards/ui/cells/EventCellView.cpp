/*
 * Fills the cell of a medal in two steps: the texts and their height at once, the medal and a
 * possible crown when the picture has come. The crown needs both the medal's parameters and
 * matching settings, and its view is made on demand.
 */
#include "modules/awards/ui/cells/EventCellView.h"

#include "engine/object/RectTransform.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/ui/Palette.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::awards {

void EventCellView::SetData(const MedalPtr& medal) {
    const AwardsManager& manager = *AwardsManager::Instance();
    widgets::ShowText(*_textTitle, manager.GetAwardLocalized(*medal));
    widgets::ShowText(*_textTime, manager.GetCollectedDateTextLocalized(medal->ReceivedTimestamp));
    engine::RectTransform& title = _textTitle->rect();
    // The height follows from the text and the present width, so the text must be set and the cell
    // laid out before this.
    title.setHeight(manager.FixMultilineTextExtended(*_textTitle, title.width()));
    Show(medal);
}

void EventCellView::AfterSetSprite() {
    Reveal(*_textTitle, Palette::Label);
    Reveal(*_textTime, Palette::Label2);
    _icon->rect().setSize(_sizeMedal);
    Reveal(*_icon, engine::Color::white());
    ShowCrown(static_cast<const AwardEventModel&>(*Award()).AdditionalParams);
}

void EventCellView::HideDetails() {
    _textTitle->object().setActive(false);
    _textTime->object().setActive(false);
    // There is no view until the first crown has been needed.
    if (_crownView) _crownView->SetActive(false);
}

void EventCellView::ShowCrown(const AwardParams& params) {
    using Keys = Constants::AdditionalParams;
    const auto& crowns = AwardsManager::Instance()->Settings().CrownAwardSettings();
    // Both parameters are dereferenced below, so a medal without a type or a rank stops here and
    // goes without a crown.
    if (!crowns || !params.contains(Keys::CrownTypeKey) || !params.contains(Keys::RankKey)) return;
    MedalSubType type{};
    CrownSettings crown;
    TryConvertToMedalSubType(*params.find(Keys::CrownTypeKey), type);
    if (type == MedalSubType::None || !crowns->TryGetSettingsByMedalType(type, crown)) return;
    // Made once, under the icon, and then reused when the cell gets other medals; `HideDetails`
    // only hides it.
    if (!_crownView) _crownView = &_crownViewTemplate.load().instantiate(&_icon->object());
    _crownView->SetCrown(&crown, *params.find(Keys::RankKey));
}

}  // namespace quillora::awards
