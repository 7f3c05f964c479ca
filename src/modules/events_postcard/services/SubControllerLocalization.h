/*
 * Gives an event's screens their texts, from files that are registered per event. `Initialize`
 * comes first, then the banner or full files are added, and after that the getters can be used.
 * The popup getters return small structs with all the texts of one popup, while the key swap stays
 * hidden behind them.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "localization/texts/LocalizationData.h"
#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/services/SubControllerLocalization.h"

namespace quillora::postcard {

/// Lets an event answer some of the module's keys with texts of other names. Of a repeated key the first counts.
class PostcardLocalizationKeysSwapDictionary : public engine::Settings {
public:
    template <class Item>
    struct SwapDict {
        std::vector<Item> SwapDictionary;
    };

    bool Validate(std::string& error) const;
    std::optional<std::string> TryGetValue(std::string_view key) const;

private:
    // Nullopt means that the list is missing, which `Validate` rejects; an empty list just swaps
    // nothing.
    std::optional<std::vector<localization::LocalizationItem>> _array;

    REFLECT(PostcardLocalizationKeysSwapDictionary, (engine::Settings), _array)
};

/// The texts that the events bring with them. One that an event lacks is empty.
class SubControllerLocalization {
public:
    using Files = engine::Ref<localization::LocalizationTextFiles>;

    // clang-format off
    struct PagesTexts { std::string Title, Next, Done; bool IsArabic = false; };
    // `Done` is filled from the "button_ok" piece, here as in the other structs that have it.
    struct PopupTexts { std::string Title, Text, Done; };
    struct LoseTexts { std::string Title, Timer, Text, Done; };
    struct AvatarRewardTexts { std::string Title, Text, Apply, Later; };
    // clang-format on

    void Initialize(events::SubControllerLocalization& coreLocalization) { _coreLocalization = &coreLocalization; }

    // Registers no swap dictionary, so with just the banner's files added the keys are looked up
    // as they are.
    void AddEventLocalizationBanner(std::uint32_t eventId, Files files) { Add(eventId, std::move(files), "banner", 0); }
    void AddEventLocalizationFull(std::uint32_t eventId, Files files,
                                  engine::Ref<PostcardLocalizationKeysSwapDictionary> swapDictionary);
    void RemoveEventLocalization(std::uint32_t eventId);

    bool IsArabic() const;
    // For text that hasn't been through the fix yet, such as one fetched with `WithFix` false.
    std::string FixArabicIfNeeded(const std::string& text) const;
    // The swap is a single step: the key it yields isn't looked up in the dictionary again. A key
    // without an entry is used as it stands.
    std::string GetTranslationWithSwap(std::string_view key, std::uint32_t eventId,
                                       events::TranslationOptions options = {}) const;
    // Swaps keys too; it differs from `GetTranslationWithSwap` just in the order of its arguments.
    std::string GetTranslation(std::uint32_t eventId, std::string_view key,
                               events::TranslationOptions options = {}) const {
        return GetTranslationWithSwap(key, eventId, options);
    }

    std::string GetTitle(std::uint32_t eventId) const { return GetTranslation(eventId, "um_postcard_title"); }
    PagesTexts GetTutorialPopupTranslations(std::uint32_t eventId) const { return GetPages(eventId, "tutorial"); }
    PagesTexts GetRewardPopupTranslations(std::uint32_t eventId) const { return GetPages(eventId, "reward"); }
    PopupTexts GetAvatarPromoPopupTranslations(std::uint32_t id) const { return GetPopup(id, "avatar_promo"); }
    AvatarRewardTexts GetAvatarRewardPopupTranslations(std::uint32_t eventId) const;
    PopupTexts GetWinTranslations(std::uint32_t eventId) const { return GetPopup(eventId, "finish_win"); }
    LoseTexts GetLoseTranslations(std::uint32_t eventId) const;
    /// "+3", "1.9K"
    std::string GetAmountLocalized(std::uint32_t eventId, std::uint32_t rewardAmount, bool withPlus) const;
    /// Not shaped: the system does that.
    std::string GetNotificationText(std::uint32_t eventId, std::string_view key) const {
        return GetTranslation(eventId, key, {.WithFix = false});
    }

private:
    // Takes over the reference to the files; an empty `part` is what the full set uses.
    void Add(std::uint32_t eventId, Files files, std::string_view part, int priority);
    /// "um_postcard_<popup>_<piece>"
    std::string Get(std::uint32_t eventId, std::string_view popup, std::string_view piece) const;
    // For popups with several pages, which need a "next" button besides the closing one, and the
    // Arabic flag along with the texts.
    PagesTexts GetPages(std::uint32_t eventId, std::string_view popup) const;
    PopupTexts GetPopup(std::uint32_t eventId, std::string_view popup) const;

    // Not owned. Null until `Initialize`, and used without a check, so the core has to be set
    // first and outlive the use of this object.
    events::SubControllerLocalization* _coreLocalization = nullptr;
    // By event id. An event may have no entry or a null one; both mean that its keys aren't
    // swapped.
    std::map<std::uint32_t, engine::Ref<PostcardLocalizationKeysSwapDictionary>> _swapDictionaries;
};

}  // namespace quillora::postcard
