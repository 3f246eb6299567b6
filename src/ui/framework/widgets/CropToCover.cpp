#include "ui/framework/widgets/CropToCover.h"

#include <algorithm>
#include <glm/vec2.hpp>

#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/RawImage.h"

namespace ZOR {

void CropToCover(engine::RawImage& image) {
  const auto& texture = image.texture();
  const glm::vec2 room = image.rectTransform()->size();
  if (!texture || room.x <= 0.0f || room.y <= 0.0f) return;
  const glm::vec2 shares = room / glm::vec2(texture->width(), texture->height());
  const glm::vec2 shown = shares / std::max(shares.x, shares.y);
  image.uvRect({(1.0f - shown.x) / 2.0f, (1.0f - shown.y) / 2.0f, shown.x, shown.y});
}

}  // namespace ZOR
