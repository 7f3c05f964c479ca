#pragma once

#include <string>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/draw/Texture.h"

namespace quillora::widgets {

class RewardedAdButtonBase;
class RewardedCancelButton;
class RewardedPopupContentBase;
class RewardedSpecialButtonBase;

/// Something that an advertisement earns, and how its popup looks.
struct RewardedItem {
    std::string Key, Placement;
    int FreeAfter = -1;      ///< failed tries after which it is given without an advertisement; -1 is never
    int CountRewards = 1;    ///< unless the caller says otherwise
    bool ShowPopup = false;  ///< before the advertisement

    bool IsCustomContent = false;
    engine::LazyTemplateOf<RewardedPopupContentBase> CustomContent;
    bool IsGraphicPopup = false, WithCounter = false, WithDescription = false;
    engine::Ref<engine::Sprite> Sprite;
    std::string DescriptionLocalizationKey, TitleKey;

    /// A third button, which gives the reward in another way.
    engine::LazyTemplateOf<RewardedSpecialButtonBase> SpecialButton;
    int SpecialCountReward = 0, SpecialPrice = 0;

    bool IsCustomAdButton = false;
    engine::LazyTemplateOf<RewardedAdButtonBase> CustomOkAdButton;
    std::string ButtonOkKey;

    bool IsCustomCancelButton = false;
    engine::LazyTemplateOf<RewardedCancelButton> CustomCancelButton;
    std::string ButtonCancelKey;

    REFLECT(RewardedItem, (), Key, Placement, FreeAfter, CountRewards, ShowPopup, IsCustomContent, CustomContent,
            IsGraphicPopup, WithCounter, WithDescription, Sprite, DescriptionLocalizationKey, TitleKey, SpecialButton,
            SpecialCountReward, SpecialPrice, IsCustomAdButton, CustomOkAdButton, ButtonOkKey, IsCustomCancelButton,
            CustomCancelButton, ButtonCancelKey)
};

class RewardedManagerSettings : public engine::Settings {
public:
    /// How long the popup waits for an advertisement to load.
    int WaitSeconds() const { return _waitSeconds; }
    const std::vector<RewardedItem>& RewardedItems() const { return _rewardedItems; }
    /// None when there is no such item.
    const RewardedItem* GetItemByKey(std::string_view key) const {
        const auto item = std::ranges::find(_rewardedItems, key, &RewardedItem::Key);
        return item == _rewardedItems.end() ? nullptr : &*item;
    }

private:
    int _waitSeconds = 7;
    std::vector<RewardedItem> _rewardedItems;

    REFLECT(RewardedManagerSettings, (engine::Settings), _waitSeconds, _rewardedItems)
};

}  // namespace quillora::widgets
