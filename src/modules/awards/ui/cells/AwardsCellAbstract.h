#pragma once

#include "modules/awards/AwardModels.h"
#include "modules/awards/ui/cells/SkeletonsCellController.h"
#include "modules/common/pictures/PictureLease.h"

namespace quillora::awards {

/// One award in a row. It shows placeholders until the award's picture has come, and holds that until it is deactivated
/// or ends.
class AwardsCellAbstract : public engine::Component {
public:
    const AwardPtr& Award() const { return _award; }
    bool IsSpriteSet() const { return static_cast<bool>(_picture); }
    virtual void Deactivate();

protected:
    /// Takes the place of what it showed, and asks for the picture, which may come at once. So the texts are set first.
    void Show(AwardPtr award);
    /// Shows what goes with the picture.
    virtual void AfterSetSprite() = 0;
    virtual void HideDetails() = 0;
    static void Reveal(engine::Graphic& graphic, engine::Color color);

    void onDestroyed() override { _picture.Release(); }

    engine::Ref<engine::Image> _icon;

private:
    void RequestSprite();
    void SetSprite(const AwardPtr& award, modules::PictureLease picture);
    void ReleaseGraphic();

    engine::Ref<SkeletonsCellController> _skeletons;
    AwardPtr _award;
    modules::PictureLease _picture;

    REFLECT(AwardsCellAbstract, (engine::Component), _icon, _skeletons)
};

}  // namespace quillora::awards
