#pragma once

#include "engine/draw/Image.h"
#include "modules/common/pages/PageSlider.h"
#include "modules/common/pictures/PictureLease.h"

namespace quillora::tournaments {

/// One won medal or avatar, as a page of the popup that hands them over. Its data is the award's id.
class TournamentsAwardPageBaseView : public modules::SliderPage {
public:
    float ShowAndGetHeight(const std::any& awardId) override;

protected:
    using OnLoaded = std::function<void(modules::PictureLease)>;
    virtual void Load(std::uint32_t awardId, OnLoaded onLoaded) = 0;

private:
    void SetPicture(modules::PictureLease picture);

    engine::Ref<engine::Image> _award;
    engine::Ref<engine::Object> _content;  ///< all that belongs to the picture: a frame, stars
    engine::Ref<engine::Object> _loader;
    modules::PictureLease _picture;

    REFLECT(TournamentsAwardPageBaseView, (modules::SliderPage), _award, _content, _loader)
};

class TournamentsAwardPageMedalView : public TournamentsAwardPageBaseView {
    void Load(std::uint32_t awardId, OnLoaded onLoaded) override;

    REFLECT(TournamentsAwardPageMedalView, (TournamentsAwardPageBaseView))
};

class TournamentsAwardPageAvatarView : public TournamentsAwardPageBaseView {
    void Load(std::uint32_t awardId, OnLoaded onLoaded) override;

    REFLECT(TournamentsAwardPageAvatarView, (TournamentsAwardPageBaseView))
};

}  // namespace quillora::tournaments
