#pragma once

#include "localization/LocalizationController.h"
#include "localization/texts/AdditionalLocalizationTextFileProvider.h"

namespace quillora::events {

struct TranslationOptions {
    bool WithFix = true;                ///< shapes a text from right to left; not for patterns and notifications
    bool UseGeneralAsFallback = false;  ///< the game's own text when the event has none
};

/// The texts that events bring with them. An event's texts may come in parts; the empty name is the main one.
class SubControllerLocalization {
public:
    using Provider = localization::AdditionalLocalizationTextFileProvider;

    void Initialize() { _localization = localization::LocalizationControllerBase::Instance(); }

    bool IsArabic() const { return _localization->IsArabic(); }
    bool UseHindu() const { return _localization->UseHindu(); }

    struct ProviderOptions {
        std::string_view Part;
        int Priority = 0;
        bool WithInitialize = true;  ///< sets it to the current language
    };
    /// Not yet added.
    std::shared_ptr<Provider> CreateAdditionalProvider(std::uint32_t eventType, std::uint32_t eventId,
                                                       engine::Ref<localization::ILocalizationFiles> localizationFiles,
                                                       const ProviderOptions& options) const;
    bool TryAddLocalizationEvent(std::shared_ptr<Provider> provider) const;
    /// The main part takes all others with it. What isn't there counts as removed.
    bool TryRemoveLocalizationEvent(std::uint32_t eventType, std::uint32_t eventId, std::string_view part = {}) const;

    /// Empty when there is none.
    std::string GetTranslation(std::string_view key, std::uint32_t eventType, std::uint32_t eventId,
                               TranslationOptions options = {}) const;
    template <class Key>
        requires std::is_enum_v<Key>
    std::string GetTranslation(Key key, const auto&... rest) const {
        return GetTranslation(engine::enumName(key), rest...);
    }

private:
    engine::Ref<localization::LocalizationControllerBase> _localization;
};

}  // namespace quillora::events
