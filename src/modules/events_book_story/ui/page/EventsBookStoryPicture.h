#pragma once

#include "engine/draw/Mask.h"
#include "modules/events_book_story/ui/page/EventsBookStoryProgressBar.h"
#include "modules/events_book_story/ui/page/PagesData.h"

namespace quillora::book {

/// Hides a part of the picture until a level uncovers it.
class EventsBookStoryPicturePiece : public engine::Component {
public:
    /// Its shape is that of the piece, also as a mask.
    engine::Image& Image() const { return *_image; }
    /// The cover's drawing is one for all pieces.
    void Initialize(engine::Vec2 originPictureSize) { _lines->setSize(originPictureSize); }
    void SetFinishedState() { object().setActive(false); }
    void SetInProgress(int levelsCount) {
        object().setActive(true);
        _text->setText(std::to_string(levelsCount));
    }

private:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Label> _text;  ///< the number of the level that uncovers it
    engine::Ref<engine::RectTransform> _lines;

    REFLECT(EventsBookStoryPicturePiece, (engine::Component), _image, _text, _lines)
};

/// Lets a piece of the picture come down onto the page.
class EventsBookStoryPagePictureAnimation : public engine::Component {
public:
    /// The piece's cover is gone afterwards.
    engine::Sequence CreateSequence(EventsBookStoryPicturePiece& piece, float delay, float duration);
    void SetPictureSprite(engine::Ref<engine::Sprite> sprite) { _maskedImage->setSprite(std::move(sprite)); }

private:
    void Begin(const EventsBookStoryPicturePiece& piece);
    void End();

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Image> _maskImage;            ///< takes the piece's shape
    engine::Ref<engine::Image> _maskedImage;          ///< the whole picture below that
    engine::Ref<engine::Mask> _pictureContainerMask;  ///< off while the piece is larger than the picture

    REFLECT(EventsBookStoryPagePictureAnimation, (engine::Component), _canvasGroup, _maskImage, _maskedImage,
            _pictureContainerMask)
};

/// A chapter's picture below its pieces, with the bar that counts the way to them.
class EventsBookStoryPicture : public engine::Component {
public:
    std::string FindErrors() const;
    void ConfigureLayout();
    void SetInProgressState(engine::Ref<engine::Sprite> sprite, SegmentBalance::Chapter levels, int currentLevelIndex);
    void SetFinishedState(engine::Ref<engine::Sprite> sprite);

    /// Uncovers what the levels between the two have won.
    engine::Sequence CreateProgressAnimation(const EventsBookStoryPageData& page, int prevLevelIndex,
                                             int currentLevelIndex, bool isFast);
    /// Makes room for the story.
    engine::Sequence CreateContainerSizeAnimation(float duration, float fadeDuration);
    engine::Sequence CreateFlareAnimation();

private:
    void SetContentState(bool isInProgress, engine::Ref<engine::Sprite> sprite);
    void SetPiecesHeight(float height);

    engine::Ref<engine::Image> _pictureImage;
    std::vector<engine::Ref<EventsBookStoryPicturePiece>> _picturePieces;
    engine::Ref<EventsBookStoryProgressBar> _progressBar;
    engine::Ref<engine::RectTransform> _piecesContainerTransform;  ///< leaves room for the story when it is finished
    engine::Ref<engine::RectTransform> _piecesParent;              ///< fits into it as a whole
    engine::Ref<EventsBookStoryPagePictureAnimation> _pictureAnimation;
    engine::Ref<engine::Image> _flareImage;

    REFLECT(EventsBookStoryPicture, (engine::Component), _pictureImage, _picturePieces, _progressBar,
            _piecesContainerTransform, _piecesParent, _pictureAnimation, _flareImage)
};

}  // namespace quillora::book
