#pragma once

#include <optional>

#include "core/time/DateTime.h"
#include "engine/motion/Routine.h"
#include "modules/awards/AwardModels.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/daily_challenge/cup/CupPlaceholder.h"
#include "modules/daily_challenge/layout/SerializedComponents.h"

namespace quillora::daily {

/// The cup of one month, and its outline until the picture is there. It asks again whenever that may help: when the
/// network is back, when the awards have their catalog, when the month's content has come.
class DailyChallengeCupImage : public engine::Component {
public:
    /// Nothing when that month's cup is shown already.
    void LoadCupSprite(core::DateTime date);
    /// Gives the picture back, and wants none any more.
    void ClearCupSprite();
    void Unload() { ClearCupSprite(); }

    bool HasPicture() const { return static_cast<bool>(_picture); }
    engine::Image& Image() const { return *_image; }
    void SetCupObjectActive(bool active) { _image->object().setActive(active); }
    void SetColor(engine::Color color) { _image->setColor(color); }

    engine::Event<DailyChallengeToastType> ToastRequest;
    engine::Event<bool, bool> CupImageStateChanged;  ///< loaded, immediate

protected:
    void onCreated() override;
    void onEnabled() override;
    void onDisabled() override;
    void onRectChanged() override { AdjustForSmallPhones(); }
    void onDestroyed() override { Purge(); }

private:
    void StartLoading();
    void Request();
    void OnLoaded(modules::PictureLease picture);
    void OnFailed(bool hasCup);
    engine::Routine WaitForInternet();
    void Purge();
    void AdjustForSmallPhones();

    awards::AwardResourceType _resourceType = awards::AwardResourceType::Thumbnail;
    engine::Ref<engine::Image> _image;  ///< has a canvas group, by which it fades whatever its colour
    engine::Ref<CupPlaceholder> _placeholder;
    engine::Ref<SerializedRectTransformComponent> _rectTransformComponent;  ///< may be missing
    float _cupDefaultHeight = 130;
    bool _skipFadeAnimations = false;

    std::optional<core::DateTime> _month;
    modules::PictureLease _picture;
    int _lastRequest = 0;  ///< answers to earlier ones are dropped
    double _loadingSince = 0;
    engine::Subscription _catalogUpdated, _contentUpdated;
    engine::RoutineHandle _waitForInternet;
    engine::Animation _fade{this};

    REFLECT(DailyChallengeCupImage, (engine::Component), _resourceType, _image, _placeholder, _rectTransformComponent,
            _cupDefaultHeight, _skipFadeAnimations)
};

}  // namespace quillora::daily
