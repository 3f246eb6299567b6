#include "app/AppNameStringFormatter.h"

#include "engine/core/Text.h"
#include "engine/ui/Label.h"
#include "ui/framework/localisation/GameLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {

void AppNameStringFormatter::SetFormatedString(engine::Ref<engine::Label> label, std::string_view format) {
  label->text(engine::ReplaceAll(format, "{0}", ZORLocalization::GetEnglishString(LocKey::Game::APPTITLE)));
}

}  // namespace ZOR
