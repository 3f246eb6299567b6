#pragma once

namespace engine {
class RawImage;
}

namespace ZOR {

// Shows the middle of a picture, as much as fits its rectangle without distorting it. Again whenever either changes.
void CropToCover(engine::RawImage& image);

}  // namespace ZOR
