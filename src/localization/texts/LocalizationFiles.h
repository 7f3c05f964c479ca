#pragma once

#include <functional>

#include "engine/assets/LazyRef.h"
#include "engine/assets/TextAsset.h"
#include "localization/languages/LocalizationLanguage.h"
#include "localization/texts/LocalizationData.h"

namespace quillora::localization {

/// What is known of a file with the texts of one language, or of several that are written alike.
class ILocalizationFile {
public:
    virtual ~ILocalizationFile() = default;
    virtual const std::vector<LocalizationLanguage>& Languages() const = 0;
    virtual std::string LanguageCode() const = 0;  ///< one of the following
    virtual std::vector<std::string> LanguageCodes() const = 0;
    virtual std::string LanguageCodeFull() const = 0;  ///< all codes with commas in between
    /// Written from right to left.
    virtual bool IsArabic() const = 0;
    /// For those whose language there isn't.
    virtual bool IsDefault() const = 0;
    virtual std::string FileCode() const = 0;
};

/// One with its texts.
class ILocalizationTextFile : public ILocalizationFile {
public:
    /// None when they can't be read, which is reported.
    virtual std::optional<LocalizationData> CreateData() = 0;
    /// Forgets what it still holds of them.
    virtual void UnloadFiles() {}
};

/// The files among which a language is chosen.
class ILocalizationFiles {
public:
    virtual ~ILocalizationFiles() = default;
    virtual std::vector<ILocalizationTextFile*> Files() = 0;
    virtual bool UseHindu() const = 0;
    virtual bool UseHijriCalendar() const = 0;

    REFLECT(ILocalizationFiles, ())
};

/// One language of the game's own texts, in a binary file.
class LocalizationTextTmpFile : public ILocalizationTextFile {
public:
    const std::vector<LocalizationLanguage>& Languages() const override { return _languages; }
    std::string LanguageCode() const override { return _languageCode; }
    std::vector<std::string> LanguageCodes() const override;
    std::string LanguageCodeFull() const override;
    bool IsArabic() const override { return _isArabic; }
    bool IsDefault() const override { return _isDefault; }
    std::string FileCode() const override;
    std::optional<LocalizationData> CreateData() override;

    /// False with the first thing that is wrong.
    bool IsValid(std::string& error) const;

private:
    std::vector<LocalizationLanguage> _languages;
    std::string _languageCode;
    engine::LazyRef<engine::TextAsset> _binaryFile;
    bool _isArabic = false, _isDefault = false;

    REFLECT(LocalizationTextTmpFile, (), _languages, _languageCode, _binaryFile, _isArabic, _isDefault)
};

/// One language of a module's texts, in JSON.
class LocalizationTextFile : public ILocalizationTextFile {
public:
    const std::vector<LocalizationLanguage>& Languages() const override { return _languages; }
    std::string LanguageCode() const override { return LanguageCodes().front(); }
    std::vector<std::string> LanguageCodes() const override;
    std::string LanguageCodeFull() const override { return _languageCode; }
    bool IsArabic() const override { return _isArabic; }
    bool IsDefault() const override { return _isDefault; }
    std::string FileCode() const override;
    std::optional<LocalizationData> CreateData() override;

private:
    std::vector<LocalizationLanguage> _languages;
    std::string _languageCode;  // or several, with commas in between
    engine::LazyRef<engine::TextAsset> _file;
    bool _isArabic = false, _isDefault = false;

    REFLECT(LocalizationTextFile, (), _languages, _languageCode, _file, _isArabic, _isDefault)
};

/// For the languages of another file, but with JSON that somebody else has.
class SimpleLocalizationTextFile : public ILocalizationTextFile {
public:
    SimpleLocalizationTextFile(const LocalizationTextTmpFile& described,
                               std::function<std::string()> getTextFileString);

    const std::vector<LocalizationLanguage>& Languages() const override { return _languages; }
    std::string LanguageCode() const override { return _languageCode; }
    std::vector<std::string> LanguageCodes() const override { return _languageCodes; }
    std::string LanguageCodeFull() const override { return _languageCodeFull; }
    bool IsArabic() const override { return _isArabic; }
    bool IsDefault() const override { return _isDefault; }
    std::string FileCode() const override { return _fileCode; }
    std::optional<LocalizationData> CreateData() override;
    void UnloadFiles() override { _text.reset(); }

private:
    const std::vector<LocalizationLanguage> _languages;
    const std::string _languageCode, _languageCodeFull, _fileCode;
    const std::vector<std::string> _languageCodes;
    const bool _isArabic, _isDefault;
    const std::function<std::string()> _getTextFileString;
    std::optional<std::string> _text;
};

/// What the two settings records have in common.
template <class File>
class LocalizationFilesSettings : public engine::Settings, public ILocalizationFiles {
public:
    std::vector<File> FilesList;

    std::vector<ILocalizationTextFile*> Files() override {
        std::vector<ILocalizationTextFile*> files;
        for (File& file : FilesList) files.push_back(&file);
        return files;
    }
    bool UseHindu() const override { return _useHindu; }
    bool UseHijriCalendar() const override { return _useHijriCalendar; }

protected:
    bool _useHindu = false, _useHijriCalendar = false;
};

/// The game's own texts.
class LocalizationTmpFiles : public LocalizationFilesSettings<LocalizationTextTmpFile> {
    REFLECT(LocalizationTmpFiles, (engine::Settings, ILocalizationFiles), FilesList, _useHindu, _useHijriCalendar)
};
/// A module's texts.
class LocalizationTextFiles : public LocalizationFilesSettings<LocalizationTextFile> {
    REFLECT(LocalizationTextFiles, (engine::Settings, ILocalizationFiles), FilesList, _useHindu, _useHijriCalendar)
};

/// Files that a program put together itself.
class SimpleLocalizationFiles : public engine::Tracked, public ILocalizationFiles {
public:
    SimpleLocalizationFiles(bool useHindu, bool useHijriCalendar,
                            std::vector<std::shared_ptr<ILocalizationTextFile>> files)
        : _useHindu(useHindu), _useHijriCalendar(useHijriCalendar), _files(std::move(files)) {}
    std::vector<ILocalizationTextFile*> Files() override;
    bool UseHindu() const override { return _useHindu; }
    bool UseHijriCalendar() const override { return _useHijriCalendar; }

private:
    const bool _useHindu, _useHijriCalendar;
    const std::vector<std::shared_ptr<ILocalizationTextFile>> _files;

    REFLECT(SimpleLocalizationFiles, (engine::Tracked, ILocalizationFiles))
};

}  // namespace quillora::localization
