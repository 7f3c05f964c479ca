// The texts that the manager has ready for the screen.

#include "core/app/ApplicationUtils.h"
#include "engine/base/Pattern.h"
#include "localization/LocalizationController.h"
#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/TMProTextExt.h"
#include "localization/languages/Codes.h"
#include "modules/awards/AwardsManager.h"
#include "modules/awards/HijriDate.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "ui/framework/popups/ToastController.h"

namespace quillora::awards {

using enum AwardsManager::AmLocalizationKeys;

namespace {

constexpr char AwardHeaderLocalizeKey[] = "title";

}  // namespace

bool AwardsManager::IsArabic() const {
    return Localization().IsArabic();
}

// Text in other languages, and empty text, comes back unchanged, so callers may pass any text
// without asking for the language first.
std::string AwardsManager::ArabicFix(std::string_view text) const {
    if (text.empty() || !IsArabic()) return std::string(text);
    return localization::ArabicFixer::Fix(text, false, Localization().UseHindu());
}

std::string AwardsManager::GetLocalization(AmLocalizationKeys key) const {
    return ArabicFix(Localization().GetValueByKey(key));
}

std::string AwardsManager::GetLocalizedRetryTitle(bool offline) const {
    return GetLocalization(offline ? um_awards_toast_network_no_title : um_awards_toast_network_bad_title);
}

std::string AwardsManager::GetLocalizedRetryDescription(bool offline) const {
    return GetLocalization(offline ? um_awards_toast_network_no_desc : um_awards_toast_network_bad_desc);
}

std::string AwardsManager::GetDcCompleted() const {
    return GetLocalization(um_awards_dc_completed);
}

// The numbers go into the pattern before the fix, so the fixer gets the whole sentence, digits
// included, in one piece.
std::string AwardsManager::GetProgressTextLocalized(int current, int required) const {
    return ArabicFix(engine::fillPattern(Localization().GetValueByKey(awards_challenges_progress), current, required));
}

std::string AwardsManager::GetProgressTextLocalized(const AwardChallengeModel& cup) const {
    return GetProgressTextLocalized(cup.CurrentValue, cup.RequiredValue);
}

// The key is the enum's name with the month in two digits: month 3 in full gives "month_full_03".
// With `fix` false the text comes back as the table holds it.
std::string AwardsManager::GetMonthLocalized(int month, bool full, bool fix) const {
    const std::string key = fmt::format("{}{:02}", engine::enumName(full ? month_full_ : month_short_), month);
    const std::string text = Localization().GetValueByKey(key);
    return fix ? ArabicFix(text) : text;
}

// The result has not been through `ArabicFix`; the caller does that once the mask is filled.
std::string AwardsManager::GetNewDateLocalized(int day, int month, int year) const {
    return engine::fillPattern(Localization().GetValueByKey(awards_date_mask), day, month, year);
}

// Islamic dates need both Arabic and the calendar setting; otherwise the Gregorian day, month and
// year fill the same mask. Unix seconds lie far after the first day that `HijriDate::Of` can take.
// 1 January 1970, for example, becomes day 23, month 10, year 1389.
std::string AwardsManager::GetCollectedDateTextLocalized(std::uint64_t seconds) const {
    const core::DateTime date = DateTimeExtensions::ToDateTimeFromUnix(seconds);
    if (!IsArabic() || !Localization().UseHijriCalendar())
        return ArabicFix(GetNewDateLocalized(date.Day(), date.Month(), date.Year()));
    const HijriDate hijri = HijriDate::Of(date);
    return ArabicFix(GetNewDateLocalized(hijri.Day, hijri.Month, hijri.Year));
}

// Tournament awards share one text from the game's own tables. Others take the title that came
// with their meta, and an award without meta or title gets an empty string.
std::string AwardsManager::GetAwardLocalized(const AbstractAwardModel& award) const {
    const auto* meta = _metaManager->ProvideMeta(award.AwardId);
    if (!meta) return {};
    if (meta->Type == engine::enumName(AwardBackendType::tournaments)) return GetLocalization(tournaments_award_key);
    const std::string* title = meta->Localization.find(AwardHeaderLocalizeKey);
    return title ? ArabicFix(*title) : "";
}

std::string AwardsManager::GetLocalizedTab(AwardsTabType tab) const {
    const std::string name = localization::ToLower(std::string(engine::enumName(tab)));
    const std::string key = fmt::format("{}{}", engine::enumName(awards_tab_), name);
    const std::string text = Localization().GetValueByKey(key);
    // A tab without a text shows its key, so the label is not left blank.
    return ArabicFix(text.empty() ? key : text);
}

std::string AwardsManager::LocalizeSectionHeader(std::string_view key) const {
    return Localization().GetValueByKey(key);
}

// The connection is asked for once, so that title, description and reported type agree even if it
// changes meanwhile.
void AwardsManager::ConfigureToastTexts(ui::ToastControllerSettings& toastSettings,
                                        Analytics::ToastType& toastType) const {
    const bool offline = !utils::ApplicationUtils::IsInternetConnection();
    toastSettings.TitleText = GetLocalizedRetryTitle(offline);
    toastSettings.DescriptionText = GetLocalizedRetryDescription(offline);
    toastType = offline ? Analytics::ToastType::offline : Analytics::ToastType::error;
}

// The height is measured after the Arabic lines are fixed, from the text the label holds by then.
// Measuring first could give the height of other line breaks.
float AwardsManager::FixMultilineTextExtended(engine::Label& label, float width) const {
    localization::TMProTextExt::FixArabicLines(label, IsArabic());
    return label.preferredSize(label.text(), width).y;
}

}  // namespace quillora::awards
