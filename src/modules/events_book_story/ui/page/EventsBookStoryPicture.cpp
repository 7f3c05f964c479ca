/*
 * Uncovers a chapter's picture piece by piece. Covers lie over the picture: the two state setters
 * show or hide them at once, while CreateProgressAnimation builds a sequence in which the bar
 * moves and pieces come down by turns. One animation object serves each piece and takes its shape
 * only when its turn comes, so two piece sequences must not run at the same time. Levels name
 * their piece by a stage counted from 1, and the piece list must be complete and in that order.
 */
#include "modules/events_book_story/ui/page/EventsBookStoryPicture.h"

#include "modules/events_book_story/Constants.h"

namespace quillora::book {

namespace {
constexpr float PiecesContainerInProgressHeight = 213, PiecesContainerFinishedHeight = 173;
}

// ---- One piece

engine::Sequence EventsBookStoryPagePictureAnimation::CreateSequence(EventsBookStoryPicturePiece& piece, float delay,
                                                                     float duration) {
    // Begin runs as a step of the sequence, not while it is built, because several of these
    // sequences can wait in one chain and share this object. When stopped early, End still
    // restores the mask, but the cover stays as it was.
    return engine::sequence()
        .wait(delay)
        .call([this, &piece] { Begin(piece); })
        .append(engine::fade(_canvasGroup, 1).over(duration).ease(Constants::DefaultCurve))
        .join(engine::scale(this, 1.f).over(duration).ease(Constants::DefaultCurve))
        .call([this, &piece] {
            // The cover goes first, so the picture below already shows when the moving copy
            // vanishes.
            piece.SetFinishedState();
            End();
        })
        .onStopped([this] { End(); });
}

void EventsBookStoryPagePictureAnimation::Begin(const EventsBookStoryPicturePiece& piece) {
    constexpr float StartScale = 2, StartAlpha = 0.3f;
    _pictureContainerMask->setEnabled(false);
    _maskImage->setSprite(piece.Image().sprite());
    const engine::RectTransform& target = piece.rect();
    // Anchors, pivot and size come before the position, which is measured from them.
    rect().setAnchors(target.anchorMin(), target.anchorMax());
    rect().setPivot(target.pivot());
    rect().setSizeDelta(target.sizeDelta());
    rect().setAnchoredPosition(target.anchoredPosition());
    rect().setScale({StartScale, StartScale, 1});
    // The picture turns about the same point of it as the piece.
    engine::RectTransform& picture = _maskedImage->rect();
    // Pivot example: a piece at (100, -50) in a 400 by 200 parent with its pivot in the middle
    // gives (0.25 + 0.5, -0.25 + 0.5) = (0.75, 0.25). An empty parent would mean a division by
    // zero, so the picture then keeps its old pivot.
    if (const engine::RectTransform& all = *target.parent(); all.width() > 0 && all.height() > 0) {
        const engine::Vec2 place = target.localPosition().xy();
        picture.setPivot(engine::Vec2(place.x / all.width(), place.y / all.height()) + all.pivot());
        picture.setLocalPosition({0, 0, 0});
    }
    _canvasGroup->setAlpha(StartAlpha);
    object().setActive(true);
}

void EventsBookStoryPagePictureAnimation::End() {
    object().setActive(false);
    _pictureContainerMask->setEnabled(true);
}

// ---- The whole picture

std::string EventsBookStoryPicture::FindErrors() const {
    // An empty string means no error. The count matters because Stage - 1 indexes the list without
    // a check.
    if (_picturePieces.empty()) return "picture_pieces_null";
    return _picturePieces.size() == Constants::PicturePiecesCount ? "" : "wrong_picture_pieces_count";
}

void EventsBookStoryPicture::SetContentState(bool isInProgress, engine::Ref<engine::Sprite> sprite) {
    SetPiecesHeight(isInProgress ? PiecesContainerInProgressHeight : PiecesContainerFinishedHeight);
    _progressBar->object().setActive(isInProgress);
    // A flare run that was cut short may have left it on.
    _flareImage->object().setActive(false);
    // The sprite is copied here and moved on the next line; the other way round, the picture would
    // get an empty reference.
    _pictureImage->setSprite(sprite);
    _pictureAnimation->SetPictureSprite(std::move(sprite));
}

void EventsBookStoryPicture::SetPiecesHeight(float height) {
    _piecesContainerTransform->setHeight(height);
    // A parent 213 high gets scale 1 in progress and 173 / 213, about 0.81, when finished.
    _piecesParent->setScale(height / _piecesParent->height());
}

void EventsBookStoryPicture::ConfigureLayout() {
    // The size is read now, so the picture must have its final layout before this call.
    for (const auto& piece : _picturePieces) piece->Initialize(_pictureImage->rect().size());
}

void EventsBookStoryPicture::SetInProgressState(engine::Ref<engine::Sprite> sprite, SegmentBalance::Chapter levels,
                                                int currentLevelIndex) {
    SetContentState(true, std::move(sprite));
    const int count = static_cast<int>(levels.size());
    for (int i = 0; i < count; ++i) {
        if (!levels[i].OpenPiece) continue;
        EventsBookStoryPicturePiece& piece = *_picturePieces[levels[i].Stage - 1];
        // Levels before the current one are won. With currentLevelIndex 3, a piece of level index
        // 2 is open, and one of index 4 stays covered and shows "5".
        i < currentLevelIndex ? piece.SetFinishedState() : piece.SetInProgress(i + 1);
    }
    _progressBar->Configure(currentLevelIndex, levels);
}

void EventsBookStoryPicture::SetFinishedState(engine::Ref<engine::Sprite> sprite) {
    SetContentState(false, std::move(sprite));
    for (const auto& piece : _picturePieces) piece->SetFinishedState();
}

engine::Sequence EventsBookStoryPicture::CreateProgressAnimation(const EventsBookStoryPageData& page,
                                                                 int prevLevelIndex, int currentLevelIndex,
                                                                 bool isFast) {
    constexpr float Start = 0.2f, PieceDelay = 0.5f, PieceDuration = 0.7f, FastPieceDuration = 0.3f;
    const int count = page.LevelsCount();
    auto all = engine::sequence();
    if (!isFast) all.wait(Start);
    // The number of levels the bar has counted so far. From 2 to 6 with pieces at indices 3 and 4,
    // the bar goes 2 to 4, a piece falls, 4 to 5, a piece falls, and the rest, 5 to 6, follows
    // after the loop.
    int reached = prevLevelIndex;
    for (int i = prevLevelIndex; i < currentLevelIndex; ++i) {
        if (!page.Levels[i].OpenPiece) continue;
        EventsBookStoryPicturePiece& piece = *_picturePieces[page.Levels[i].Stage - 1];
        all.append(_progressBar->CreateAnimation(reached, i + 1, count, isFast));
        // Fast pieces fall while the bar moves; otherwise each waits for the bar and half a second
        // more.
        if (isFast)
            all.join(_pictureAnimation->CreateSequence(piece, 0, FastPieceDuration));
        else
            all.append(_pictureAnimation->CreateSequence(piece, PieceDelay, PieceDuration));
        reached = i + 1;
    }
    if (reached < currentLevelIndex)
        all.append(_progressBar->CreateAnimation(reached, currentLevelIndex, count, isFast));
    return all;
}

engine::Sequence EventsBookStoryPicture::CreateContainerSizeAnimation(float duration, float fadeDuration) {
    // Starts at the in-progress height whatever the present one is, and ends at the height
    // SetContentState gives a finished picture. The bar only turns transparent here; its Configure
    // makes it opaque again.
    return engine::sequence()
        .append(engine::tween(PiecesContainerInProgressHeight, PiecesContainerFinishedHeight,
                              [this](float height) { SetPiecesHeight(height); })
                    .over(duration))
        .join(_progressBar->CreateFade(fadeDuration))
        .ease(engine::outCubic);
}

engine::Sequence EventsBookStoryPicture::CreateFlareAnimation() {
    constexpr float Start = -407, Duration = 0.5f;
    // Looked up when the sequence plays, since pieces may be uncovered between building and
    // playing it. The search runs from the back for the last piece without its cover; if there is
    // none, the flare stays hidden while the move runs.
    const auto begin = [this] {
        const auto last = std::ranges::find_if(_picturePieces.rbegin(), _picturePieces.rend(),
                                               [](const auto& piece) { return !piece->object().active(); });
        _flareImage->object().setActive(last != _picturePieces.rend());
        if (last != _picturePieces.rend()) _flareImage->object().setSiblingIndex((*last)->object().siblingIndex() + 1);
        _flareImage->rect().setAnchoredPosition({Start, _flareImage->rect().anchoredPosition().y});
    };
    return engine::sequence().call(begin).append(engine::moveX(_flareImage, 0).over(Duration)).call([this] {
        _flareImage->object().setActive(false);
    });
}

}  // namespace quillora::book
