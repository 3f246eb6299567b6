#include "ui/framework/popups/ZORPaginatedPopupPage.h"

#include "engine/scene/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/framework/widgets/ZAVTMPButton.h"
#include "ui/framework/widgets/ZORRawImageResourceLoader.h"

namespace ZOR {

ENGINE_COMPONENT(ZORPaginatedPopupPage)

const std::string& ZORPaginatedPopupPage::pageText() const {
  return _pageText->text();
}

void ZORPaginatedPopupPage::pageText(const std::string& text) {
  _pageText->text(text);
}

const std::string& ZORPaginatedPopupPage::pageButtonLabelText() const {
  return _pageButton->label->text();
}

void ZORPaginatedPopupPage::pageButtonLabelText(const std::string& text) {
  _pageButton->label->text(text);
}

void ZORPaginatedPopupPage::Fields(engine::FieldVisitor& fields) {
  Component::Fields(fields);
  fields("group", _group);
  fields.Needs("pageText", _pageText);
  fields("pageImage", pageImage);
  fields("pageButton", _pageButton);
  fields("pageRawImageLoader", pageRawImageLoader);
}

}  // namespace ZOR
