/*
 * The languages of the files are graded against the device's language, and a file is put in the
 * slot of the grade it reaches. The slots run from the closest match to the loosest, so the best
 * file is in the first filled one.
 */
#include "localization/languages/LocalizationFileSelector.h"

namespace quillora::localization {

namespace {

using Tier = LocalizationFileSelector::Tier;

/// `Tier::Count` when they don't match at all.
Tier Match(const LocalizationLanguage& ofFile, const LocalizationLanguage& ofDevice) {
    // Two empty parts are no match; otherwise two languages without a script would pass for
    // sharing one.
    const auto same = [](const std::string& a, const std::string& b) { return !a.empty() && a == b; };
    if (ofFile == ofDevice) return Tier::Equals;
    if (!same(ofFile.Code, ofDevice.Code)) return Tier::Count;
    if (same(ofFile.Script, ofDevice.Script)) return Tier::CodeAndScript;
    if (same(ofFile.Country, ofDevice.Country)) return Tier::CodeAndCountry;
    // For a device with pt and br, a file with plain pt ranks as OnlyOneCode, above a file with pt
    // and pt, which is for another country and ranks as Code.
    return ofFile.Country.empty() && ofFile.Script.empty() ? Tier::OnlyOneCode : Tier::Code;
}

}  // namespace

LocalizationFileSelector::PreferredFiles LocalizationFileSelector::SelectPreferredFiles(
    LocalizationLanguage language, const std::vector<ILocalizationTextFile*>& files) {
    // Only the device's language is lowered, on a copy; the files' languages are compared as they
    // stand.
    language.FixValues();
    PreferredFiles preferred{};
    for (ILocalizationTextFile* file : files)
        for (const LocalizationLanguage& ofFile : file->Languages())
            if (const Tier tier = Match(ofFile, language); tier != Tier::Count)
                preferred[static_cast<std::size_t>(tier)] = file;
    return preferred;
}

ILocalizationTextFile* LocalizationFileSelector::SelectPreferredFile(const LocalizationLanguage& language,
                                                                     const std::vector<ILocalizationTextFile*>& files) {
    const auto preferred = SelectPreferredFiles(language, files);
    // Relies on the order of Tier: moving its values changes which file wins.
    const auto found = std::find_if(preferred.begin(), preferred.end(), [](auto* file) { return file != nullptr; });
    return found == preferred.end() ? nullptr : *found;
}

}  // namespace quillora::localization
