#pragma once

namespace engine {
class RawImage;
}

namespace ZOR {

// Crops a picture at two sides so that it fills its rectangle without being distorted. Call it again when the picture
// or the rectangle has changed.
void CropToCover(engine::RawImage& image);

}  // namespace ZOR
