#include "events/sagamap/ZORSagaMapPropsZone.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextureFiles.h"
#include "engine/scene/Scenes.h"

namespace ZOR {

ENGINE_COMPONENT(ZORSagaMapPropsZone)

engine::Ref<ZORSagaMapPropsZone> ZORSagaMapPropsPool::Fetch(const engine::Ref<ZORSagaMapPropsZone>& original,
                                                            const engine::Ref<engine::Transform>& parent) {
  const auto found = std::find_if(waiting.begin(), waiting.end(),
                                  [&original](const auto& zone) { return zone->original == original; });
  if (found == waiting.end()) {
    const auto zone = engine::Instantiate(original, parent);
    zone->original = original;
    PreparePictures(*zone);
    return zone;
  }
  const engine::Ref<ZORSagaMapPropsZone> zone = *found;
  waiting.erase(found);
  zone->transform()->SetParent(parent, engine::Keep::LocalValues);
  zone->object()->SetActive(true);
  return zone;
}

// Decodes the pictures as soon as the scenery has its place, a moment before the player sees it.
void ZORSagaMapPropsPool::PreparePictures(const ZORSagaMapPropsZone& zone) const {
  for (const auto& picture : zone.GetComponents<engine::SpriteRenderer>(engine::Scope::Children)) {
    const engine::Bounds place = picture->bounds();
    const bool isSeen = std::abs(place.center.x) - place.extents.x < seenHalfWidth;
    if (isSeen && picture->sprite()) engine::TextureFiles::DecodeAhead(*picture->sprite()->texture());
  }
}

// The scenery stays on its old tile, hidden, until another tile uses it.
void ZORSagaMapPropsPool::Return(const engine::Ref<ZORSagaMapPropsZone>& zone) {
  zone->object()->SetActive(false);
  waiting.push_back(zone);
}

}  // namespace ZOR
