#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"

namespace engine {
class Button;
class Label;
class RawImage;
class Slider;
class Texture;
}  // namespace engine

namespace ZOR {

class ZORCustomizationOptions;
class ZORResourceDefinition;

// A cell of the picker that shows one look, such as a card back. A tap chooses the look, or downloads it if it isn't on
// the device yet. A cell without a look lets the player choose a photo.
class ZORCustomizeItem final : public engine::Component {
 public:
  engine::Callback<engine::Ref<ZORCustomizeItem>> itemClicked;

  // `size` is the size of the pictures in canvas units.
  void LoadViewForData(engine::Ref<ZORResourceDefinition> option, const ZORCustomizationOptions& options,
                       glm::vec2 size);
  // Shows pictures of a look, such as a card back, without the cell's icons. `names` can replace the look's usual
  // pictures.
  void ShowCards(ZORResourceDefinition& look, std::vector<std::string> names = {});
  // Replaces the first picture.
  void ReplaceImageTexture(std::shared_ptr<engine::Texture> argTexture);
  void SetImageTextureColor(const engine::Color& color);
  engine::Color GetImageTextureColor() const;
  // When disabled, touches reach what lies under the cell.
  void SetRaycastTargetingEnabled(bool isEnabled);
  engine::Ref<ZORResourceDefinition> Model() const { return _model; }
  void SetSelected(bool isSelected);
  void UpdateUiForDownloadState();
  void OnPointerClick();

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  void OnWake() override;

 private:
  void ShowPictures(ZORResourceDefinition& look, const std::vector<std::string>& names, glm::vec2 size);
  void HandleDownloadProgressUpdate(float progress);

  // Set in the template. Each of them can be missing.
  engine::Ref<engine::Button> targetButton;
  std::vector<engine::Ref<engine::RawImage>> targetImages;  // one for each picture that the cell shows
  engine::Ref<engine::SceneObject> selectedFrame;
  engine::Ref<engine::SceneObject> darkModeIcon;
  engine::Ref<engine::SceneObject> puzzlePieceIcon;
  engine::Ref<engine::SceneObject> lockedShade;  // shown together with lockedIcon or progressCount
  engine::Ref<engine::SceneObject> lockedIcon;
  engine::Ref<engine::SceneObject> progressCount;
  engine::Ref<engine::Label> progressCountText;
  engine::Ref<engine::SceneObject> parentDownloadingOverlay;
  engine::Ref<engine::SceneObject> downloadIcon;
  engine::Ref<engine::Label> lblDownloadStatus;
  engine::Ref<engine::Slider> sliderDownloadProgress;

  engine::Ref<ZORResourceDefinition> _model;
  std::vector<ZORAsset<engine::Texture>> loadedImageAssets;
};

}  // namespace ZOR
