/*
 * Three kinds of language files get their texts through Read, which fetches the content, has it
 * parsed and turns a failure of either into a report and an empty result. They differ in the
 * source: a binary asset, a JSON asset or a function. The assets are released after each reading,
 * whereas the function's text is kept.
 */
#include "localization/texts/LocalizationFiles.h"

#include "localization/LocalizationAnalytics.h"
#include "localization/languages/Codes.h"

namespace quillora::localization {

namespace {

using File = engine::LazyRef<engine::TextAsset>;

std::string NameOf(const File& file) {
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole name remains;
    // texts/main gives main.
    return file.name().substr(file.name().rfind('/') + 1);
}

/// `getContent` gives text or bytes, or throws.
template <class GetContent>
std::optional<LocalizationData> Read(const ILocalizationFile& file, std::string_view source, GetContent getContent) {
    LocalizationData data;
    std::string error;
    try {
        // The content is fetched inside the try, so an exception from loading is reported like a
        // text that can't be parsed.
        if (LocalizationTextFileUtils::TryParse(getContent(), file.IsArabic(), file.IsDefault(), data, error))
            return data;
    } catch (const std::exception& missing) {
        error = missing.what();
    }
    LocalizationAnalytics::SendHandledException(source, ExceptionReason::parse_error, file.FileCode(), error);
    return std::nullopt;
}

}  // namespace

std::vector<std::string> LocalizationTextTmpFile::LanguageCodes() const {
    std::vector<std::string> codes;
    for (const LocalizationLanguage& language : _languages) codes.push_back(language.ToString());
    return codes;
}

std::string LocalizationTextTmpFile::LanguageCodeFull() const {
    return fmt::format("{}", fmt::join(LanguageCodes(), ","));
}
std::string LocalizationTextTmpFile::FileCode() const {
    return NameOf(_binaryFile);
}

std::optional<LocalizationData> LocalizationTextTmpFile::CreateData() {
    auto data = Read(*this, "LocalizationTextTmpFile", [&] { return std::span(_binaryFile.load().bytes()); });
    // Not before Read is done, as the span doesn't own the bytes. The texts in the result are
    // strings of their own.
    _binaryFile.release();
    return data;
}

bool LocalizationTextTmpFile::IsValid(std::string& error) const {
    error.clear();
    if (_languages.empty()) error = "Languages list is null or empty";
    // The error also serves as the flag: once it is set, the later checks are skipped and the
    // first finding stays.
    for (const LocalizationLanguage& language : _languages)
        if (std::string reason; error.empty() && !language.IsValid(reason))
            error = fmt::format("Language [{}] is not valid: {}", language.ToString(), reason);
    if (error.empty() && _languageCode.empty()) error = "Language code is empty";
    if (error.empty() && !_binaryFile) error = "Binary or json file is null";
    return error.empty();
}

std::vector<std::string> LocalizationTextFile::LanguageCodes() const {
    return Split(_languageCode, ",");
}
std::string LocalizationTextFile::FileCode() const {
    return NameOf(_file);
}

std::optional<LocalizationData> LocalizationTextFile::CreateData() {
    auto data = Read(*this, "LocalizationTextFile", [&] { return _file.load().text(); });
    _file.release();
    return data;
}

// Copies the description, so the described file needn't outlive this one; its binary asset isn't
// used.
SimpleLocalizationTextFile::SimpleLocalizationTextFile(const LocalizationTextTmpFile& described,
                                                       std::function<std::string()> getTextFileString)
    : _languages(described.Languages()),
      _languageCode(described.LanguageCode()),
      _languageCodeFull(described.LanguageCodeFull()),
      _fileCode(described.FileCode()),
      _languageCodes(described.LanguageCodes()),
      _isArabic(described.IsArabic()),
      _isDefault(described.IsDefault()),
      _getTextFileString(std::move(getTextFileString)) {}

std::optional<LocalizationData> SimpleLocalizationTextFile::CreateData() {
    return Read(*this, "SimpleLocalizationTextFile", [&]() -> std::string_view {
        // Asked for once and kept until UnloadFiles. When the function throws, nothing is kept and
        // the next call asks again.
        if (!_text) _text = _getTextFileString();
        return *_text;
    });
}

std::vector<ILocalizationTextFile*> SimpleLocalizationFiles::Files() {
    std::vector<ILocalizationTextFile*> files;
    // The pointers are only lent; _files keeps its share of the ownership.
    for (const auto& file : _files) files.push_back(file.get());
    return files;
}

}  // namespace quillora::localization
