/*
 * Takes a cell from placeholder to picture. `Show` clears the former contents and asks the manager
 * for a thumbnail, and the answer arrives in `SetSprite`, which keeps the lease and lets the
 * subclass reveal its details, or turns to the no-wifi state.
 */
#include "modules/awards/ui/cells/AwardsCellAbstract.h"

#include "modules/awards/AwardsManager.h"

namespace quillora::awards {

void AwardsCellAbstract::Show(AwardPtr award) {
    _award = std::move(award);
    ReleaseGraphic();
    object().setActive(true);
    RequestSprite();
}

void AwardsCellAbstract::Deactivate() {
    // With no award left, a picture that comes late no longer matches and is dropped in
    // `SetSprite`.
    _award = nullptr;
    ReleaseGraphic();
    object().setActive(false);
    _skeletons->SetState(StubCellState::None);
}

void AwardsCellAbstract::RequestSprite() {
    _skeletons->Activate();
    // Must precede the request: the answer may come at once, and `Loading` would then overwrite
    // the state it had set.
    _skeletons->SetState(StubCellState::Loading);
    AwardsManager::Instance()->GetAwardSpriteAsync(
        _award, AwardResourceType::Thumbnail,
        [self = engine::Ref(this)](const AwardPtr& award, modules::PictureLease picture) {
            // The answer may come after the cell has ended, hence the test.
            if (self) self->SetSprite(award, std::move(picture));
        });
}

void AwardsCellAbstract::SetSprite(const AwardPtr& award, modules::PictureLease picture) {
    if (award != _award) return;  // it has been filled anew since it asked
    if (!picture) return _skeletons->SetState(StubCellState::NoWifi);
    _picture = std::move(picture);
    _skeletons->SetState(StubCellState::Off);
    _icon->setSprite(_picture.Picture());
    _icon->setType(engine::Image::Type::Simple);
    _icon->setPreserveAspect(true);
    AfterSetSprite();
}

void AwardsCellAbstract::ReleaseGraphic() {
    _icon->object().setActive(false);
    // The icon lets go of the sprite before the lease is released, so it does not point at a
    // picture that is no longer held.
    _icon->setSprite(nullptr);
    _picture.Release();
    HideDetails();
}

void AwardsCellAbstract::Reveal(engine::Graphic& graphic, engine::Color color) {
    graphic.setColor(color);
    graphic.object().setActive(true);
}

}  // namespace quillora::awards
