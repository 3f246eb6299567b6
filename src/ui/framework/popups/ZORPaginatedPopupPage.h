#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace ZOR {

class ZAVTMPButton;
class ZORRawImageResourceLoader;

// One page of a paginated popup. Parts that the page doesn't have are null.
class ZORPaginatedPopupPage final : public engine::Component {
 public:
  engine::Ref<engine::Image> pageImage;
  engine::Ref<ZORRawImageResourceLoader> pageRawImageLoader;  // loads the page's picture when the page is shown

  engine::Ref<engine::CanvasGroup> group() const { return _group; }
  engine::Ref<ZAVTMPButton> pageButton() const { return _pageButton; }

  const std::string& pageText() const;
  void pageText(const std::string& text);
  const std::string& pageButtonLabelText() const;
  void pageButtonLabelText(const std::string& text);

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<engine::CanvasGroup> _group;
  engine::Ref<engine::Label> _pageText;
  engine::Ref<ZAVTMPButton> _pageButton;
};

}  // namespace ZOR
