/*
 * Looks for dull or repeated pieces in a picture and returns a report with one line for each find.
 * The picture is cut into 3 x 3 pieces, then 4 x 4 and so on up to the given number, and scaled
 * anew each time. Each piece is tested for detail by itself and then compared with the pieces
 * before it. The report is empty if nothing was found or the given number is below 3.
 */
#include "Judge.h"

#include <gdk-pixbuf/gdk-pixbuf.h>

#include <algorithm>
#include <cmath>
#include <sstream>
#include <stdexcept>
#include <vector>

namespace {

// A picture is cut into pieces, and scaled down until each piece is 40 pixels wide. Players don't see finer details on
// a phone.
constexpr int kPiece = 40;
// Has to divide kPiece without a rest; here each patch is 8 pixels wide.
constexpr int kPatches = 5;  // pieces are compared as 5 x 5 patches
// Pieces with less detail than kPlain, or with a smaller difference than kAlike, are reported. The limits were found by
// looking at many pictures.
constexpr double kPlain = .011;
constexpr double kAlike = .035;

class Cut {
 public:
  Cut(GdkPixbuf* picture, int pieces) : _pieces(pieces) {
    // The result is always square, so other pictures are squeezed.
    const int side = pieces * kPiece;
    GdkPixbuf* small = gdk_pixbuf_scale_simple(picture, side, side, GDK_INTERP_BILINEAR);
    const int stride = gdk_pixbuf_get_rowstride(small), channels = gdk_pixbuf_get_n_channels(small);
    const guchar* pixels = gdk_pixbuf_read_pixels(small);
    for (int y = 0; y < side; y++) {
      // "x" counts colour parts, not pixels, and a fourth channel is skipped. With four channels,
      // x = 7 reads byte 9 of the row: pixel 2, part 1.
      for (int x = 0; x < side * 3; x++) _values.push_back(pixels[y * stride + x / 3 * channels + x % 3] / 255.f);
    }
    g_object_unref(small);
  }

  // How much neighbouring pixels differ.
  double Busyness(int piece) const {
    double sum = 0;
    // Stops one pixel early, since the next neighbour would belong to another piece.
    for (int y = 0; y + 1 < kPiece; y++) {
      for (int x = 0; x + 1 < kPiece; x++) {
        for (int part = 0; part < 3; part++) {
          const double here = At(piece, x, y, part);
          sum += std::abs(here - At(piece, x + 1, y, part)) + std::abs(here - At(piece, x, y + 1, part));
        }
      }
    }
    return sum / (3 * kPiece * kPiece);
  }

  double Difference(int one, int other) const {
    double sum = 0;
    constexpr int kSide = kPiece / kPatches;
    for (int patch = 0; patch < kPatches * kPatches; patch++) {
      for (int part = 0; part < 3; part++) {
        double difference = 0;
        for (int i = 0; i < kSide * kSide; i++) {
          const int x = patch % kPatches * kSide + i % kSide, y = patch / kPatches * kSide + i / kSide;
          // The sign is kept, so fine texture cancels out within a patch and only its average
          // colour counts: +.2 and -.2 add up to nothing.
          difference += At(one, x, y, part) - At(other, x, y, part);
        }
        sum += std::pow(difference / (kSide * kSide), 2);
      }
    }
    return std::sqrt(sum / (3 * kPatches * kPatches));
  }

 private:
  float At(int piece, int x, int y, int part) const {
    // Pieces are numbered row by row. Of 3 x 3 pieces, number 5 begins at column 80 and row 40.
    const int row = piece / _pieces * kPiece + y, column = piece % _pieces * kPiece + x;
    return _values[(size_t(row) * _pieces * kPiece + column) * 3 + part];
  }

  int _pieces;
  std::vector<float> _values;
};

}  // namespace

std::string Judge(const std::filesystem::path& file, int mostPieces) {
  GError* error = nullptr;
  GdkPixbuf* picture = gdk_pixbuf_new_from_file(file.c_str(), &error);
  if (!picture) throw std::runtime_error(error->message);
  std::ostringstream out;
  for (int pieces = 3; pieces <= mostPieces; pieces++) {
    const Cut cut(picture, pieces);
    auto name = [&](int piece) {
      // Column first and counted from 1, so piece 5 of 3 x 3 is "3,2".
      return std::to_string(piece % pieces + 1) + "," + std::to_string(piece / pieces + 1);
    };
    for (int piece = 0; piece < pieces * pieces; piece++) {
      const std::string begin =
          file.string() + ", " + std::to_string(pieces) + " x " + std::to_string(pieces) + ": " + name(piece);
      if (cut.Busyness(piece) < kPlain) out << begin << " is plain (" << cut.Busyness(piece) << ")\n";
      // Looks only at earlier pieces, so that each pair is reported once.
      for (int other = 0; other < piece; other++) {
        const double difference = cut.Difference(piece, other);
        if (difference < kAlike) out << begin << " looks like " << name(other) << " (" << difference << ")\n";
      }
    }
  }
  g_object_unref(picture);
  return out.str();
}
