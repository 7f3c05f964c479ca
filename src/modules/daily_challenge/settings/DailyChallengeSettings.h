#pragma once

#include "core/time/DateTime.h"
#include "engine/assets/Asset.h"
#include "engine/assets/LazyRef.h"
#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/records/ContentRecords.h"

namespace quillora::daily {

class DailyChallengeTutorialPages;

enum class DailyChallengeBackendPlatform { android, ios };
ENUM_NAMES(DailyChallengeBackendPlatform, android, ios)

/// The months that ship with the game.
class DailyChallengeLocalContentSettings : public engine::Settings {
public:
    DailyChallengeBackendResponseModel Response;
    DailyChallengeBackendPlatform Platform = DailyChallengeBackendPlatform::android;
    std::string Subfolder;

    REFLECT(DailyChallengeLocalContentSettings, (engine::Settings), Response, Platform, Subfolder)
};

/// For tools that prepare the shipped months.
struct DailyChallengeEditorConstants {
    static constexpr std::string_view GetContentRequest = Constants::Backend::GetContentRequest,
                                      PackageVersion = Constants::PackageVersion,
                                      StreamingAssetsFolderName = Constants::PackageId,
                                      QuilloraRootFolder = Constants::StreamingPacksFolder,
                                      StreamingPacksFolder = Constants::StreamingPacksFolder,
                                      DailyChallengeSettingsName = "DailyChallengeSettings", DevSubfolder = "dev",
                                      ProdSubfolder = "release";
};

struct DailyChallengeLocalPath {
    /// Of the shipped packages, among the assets. Each is named by its id.
    static std::filesystem::path GetStreamingAssetsContentPath(DailyChallengeBackendPlatform platform,
                                                               const std::string& subfolder) {
        return std::filesystem::path(Constants::StreamingPacksFolder) / Constants::PackageId /
               engine::enumName(platform) / subfolder;
    }
    /// The same below another folder.
    static std::filesystem::path GetSettingsContentPath(const std::filesystem::path& settingsPath,
                                                        const DailyChallengeLocalContentSettings& settings) {
        return settingsPath / engine::enumName(settings.Platform) / settings.Subfolder;
    }
};

class DailyChallengeSettings : public engine::Settings {
public:
    int AppId() const { return _appIdAndroid; }
    void SetAppId(int appId) { _appIdAndroid = appId; }
    /// Of the content service.
    const std::string& Url() const { return _apiReleaseUrl; }
    int RequestTimeoutContent() const { return _requestTimeoutContent; }  ///< seconds; 0 is none

    int InstallDateYear() const { return _installDateYear; }
    int InstallDateMonth() const { return _installDateMonth; }
    /// A moment of the first month for a player who begins now.
    core::DateTime ChooseFirstMonth() const;

    /// Finished days show the pictures of the game's preview provider.
    bool UseCustomImagesForDays() const { return _useCustomImagesForDays; }
    void SetUseCustomImagesForDays(bool use) { _useCustomImagesForDays = use; }
    /// The game brings its own puzzles: the months are still asked for, their packages are not.
    bool UseCustomQlr() const { return _useCustomQlr; }
    void SetUseCustomQlr(bool use) { _useCustomQlr = use; }

    // Loaded when first asked for; none when the settings name none.
    DailyChallengeTutorialPages* TutorialPages() const;
    DailyChallengeLocalContentSettings* LocalContentSettings() const;

    std::string ClickSoundId;

private:
    int _appIdAndroid = 332244;
    bool _useStaticData = false;  ///< the calendar begins with the install date below, not some months ago
    int _monthBeforeInstallDate = 3;
    int _installDateYear = 2021, _installDateMonth = 1;
    int _requestTimeoutConfigs = 0, _requestServerTimeTimeout = 5, _requestTimeoutContent = 0;
    std::string _apiDevUrl, _apiReleaseUrl;
    bool _useCustomImagesForDays = false, _useCustomQlr = false;
    engine::LazyRef<engine::Settings> _tutorialPagesDefault3D;
    engine::LazyRef<DailyChallengeLocalContentSettings> _localContentSettingsAndroidProd;

    REFLECT(DailyChallengeSettings, (engine::Settings), _appIdAndroid, _useStaticData, _monthBeforeInstallDate,
            _installDateYear, _installDateMonth, _requestTimeoutConfigs, _requestServerTimeTimeout,
            _requestTimeoutContent, _apiDevUrl, _apiReleaseUrl, _useCustomImagesForDays, _tutorialPagesDefault3D,
            _useCustomQlr, _localContentSettingsAndroidProd, ClickSoundId)
};

}  // namespace quillora::daily
