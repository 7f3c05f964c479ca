/*
 * Fills the popup's middle area and sizes it to fit. Setup stores the item and manager and then
 * runs ConfigureUi, which puts in the picture, text or counter and sets the height from GetHeight.
 * A composite does this for its parts first, then stacks them from the top by their measured
 * heights.
 */
#include "ui/widgets/rewarded/RewardedPopupContent.h"

#include "engine/object/Object.h"
#include "ui/widgets/common/Pill.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

namespace {

void ShowPicture(engine::Image& icon, const RewardedItem& item) {
    icon.setSprite(item.Sprite);
    // Has to follow setSprite; the picture part without a counter takes its height from the
    // resulting rect.
    icon.setNativeSize();
}

std::string CountText(const RewardedManager& manager) {
    return manager.GetTextLocalized(RewardedLocalizationKeys::rewarded_rewards_count_mask, manager.CountRewards());
}

}  // namespace

// Both fields are stored before ConfigureUi, which reads them.
void RewardedPopupContentBase::Setup(const RewardedItem& item, RewardedManager& manager) {
    _rewardedItem = item;
    _rewardedManager = &manager;
    ConfigureUi();
}

void RewardedPopupContentBase::SetRtHeight(float height) {
    rect().setSizeDelta({0, height});
}

void RewardedPopupContentSprite::ConfigureUi() {
    ShowPicture(*_icon, _rewardedItem);
    SetRtHeight(GetHeight());
}

void RewardedPopupContentSpriteCounted::ConfigureUi() {
    FitPill(*_counterRoot, *_counterText, CountText(*_rewardedManager), _offsets, _minWidth);
    RewardedPopupContentSprite::ConfigureUi();
}

void RewardedPopupContentText::ConfigureUi() {
    // The label is filled before GetHeight measures it.
    ShowLines(*_text, _rewardedManager->GetTextLocalized(_rewardedItem.DescriptionLocalizationKey));
    SetRtHeight(GetHeight());
}

void RewardedPopupContentPartSprite::ConfigureUi() {
    const RewardedManager& manager = *_rewardedManager;
    _counterRoot->object().setActive(_rewardedItem.WithCounter);
    _countedBackground->setEnabled(_rewardedItem.WithCounter);
    if (_rewardedItem.WithCounter)
        FitPill(*_counterRoot, *_counterText,
                manager.UseCountRewardsFormatted() ? manager.CountRewardsFormatted() : CountText(manager),
                _counterOffsets, _counterMinWidth);
    // Sets the icon's size, which GetHeight may read on the next line.
    ShowPicture(*_icon, _rewardedItem);
    SetRtHeight(GetHeight());
}

float RewardedPopupContentPartSprite::GetHeight() const {
    return _rewardedItem.WithCounter ? _countedHeight : _icon->rect().height();
}

void RewardedPopupContentPartText::ConfigureUi() {
    ShowLines(*_text, _rewardedManager->GetTextLocalized(_rewardedItem.DescriptionLocalizationKey));
    SetRtHeight(GetHeight());
}

void RewardedPopupContentComposite::Setup(const RewardedItem& item, RewardedManager& manager, Parts parts) {
    _parts = std::move(parts);
    // The parts need their item and manager before the composite's own Setup, which configures
    // them again through ConfigureUi.
    for (const auto& part : _parts) part->Setup(item, manager);
    Setup(item, manager);
}

void RewardedPopupContentComposite::ConfigureUi() {
    for (const auto& part : _parts) part->ConfigureUi();
    SetRtHeight(GetHeight());
    for (std::size_t i = 0; i < _parts.size(); ++i) PlaceFromTop(_parts[i]->rect(), TopOf(i), _parts[i]->GetHeight());
}

// With a top offset of 32, heights 125 and 40, a gap of 24 and a bottom offset of 32, part 0
// starts at 32, part 1 at 32 + 125 + 24 = 181, and index 2 gives 181 + 40 + 32 = 253.
float RewardedPopupContentComposite::TopOf(std::size_t part) const {
    if (_parts.empty()) return 0;
    float top = _parts.front()->GetOffsetTop();
    for (std::size_t i = 0; i < part; ++i)
        top += _parts[i]->GetHeight() + (i + 1 < _parts.size() ? _innerOffset : _parts[i]->GetOffsetBottom());
    return top;
}

}  // namespace quillora::widgets
