/*
 * Builds playing cards, empty places and their marks as SVG text, and turns such text into
 * pictures. DrawFace picks a layout by style; the layout joins pips, figures and the outline of
 * the rank, and Card clips the result and sets it between paper and edge. DrawBack ends in Card
 * too. The pieces refer to gradients and drawings by ids made from the suit, so the document
 * around them must define these. Rounding to pixels fits only a picture of the size that was
 * passed in. ShadowPicture stands apart: it draws a document of its own and then changes the
 * pixels.
 */
#include "Cards.h"

#include <algorithm>
#include <cmath>
#include <sstream>
#include <vector>

#include "Folding.h"
#include "Lettering.h"

namespace {

// The size of a card in the units of its drawing, whatever the size of the picture.
constexpr double kWidth = 188;
constexpr double kHeight = 280;
// The corner radius, in card units. Sheet reduces it by the inset so that inner outlines stay
// parallel to the outer one.
constexpr double kCorner = 17;

struct Place {
  double x, y;
};

// The places of the pips for each rank, in steps from the middle, as on a die.
constexpr Place kMiddle{94, 182};
// SVG's y grows downwards, so a positive step is lower on the card: {-1, .75} lands at 94 - 45 =
// 49 and 182 + 42 = 224.
constexpr Place kStep{45, 56};
struct Pips {
  double size;
  std::vector<Place> places;
};
// The index is the rank itself, so entry 0 is an empty filler. The table ends at 10, and court
// ranks must be handled before it is read.
const Pips kPips[] = {
    {},
    {120, {{0, 0}}},
    {66, {{-1, .75}, {1, -.75}}},
    {60, {{-1, 1}, {0, 0}, {1, -1}}},
    {58, {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}}},
    {54, {{-1, -1}, {1, -1}, {0, 0}, {-1, 1}, {1, 1}}},
    {50, {{-1, -1}, {1, -1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}}},
    {44, {{-1, -1}, {1, -1}, {0, -.5}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}}},
    {44, {{-1, -1}, {1, -1}, {0, -.5}, {-1, 0}, {1, 0}, {0, .5}, {-1, 1}, {1, 1}}},
    {37, {{-1, -1.1}, {1, -1.1}, {-1, -.37}, {1, -.37}, {0, 0}, {-1, .37}, {1, .37}, {-1, 1.1}, {1, 1.1}}},
    {37, {{-1, -1.1}, {1, -1.1}, {0, -.73}, {-1, -.37}, {1, -.37}, {-1, .37}, {1, .37}, {0, .73}, {-1, 1.1}, {1, 1.1}}},
};

// Expects 1 to 13: 11 gives kCourt[0], "J", and a rank above 13 would read past the end of the
// array.
std::string RankText(int rank) {
  constexpr const char* kCourt[] = {"J", "Q", "K"};
  return rank == 1 ? "A" : rank > 10 ? kCourt[rank - 11] : std::to_string(rank);
}

// Places the rank's top, foot and left edge on whole pixels, so that small ranks stay sharp.
std::string Rank(const std::string& suit, int rank, Place corner, double height, Size size, Letters letters) {
  const double perX = size.width / kWidth, perY = size.height / kHeight;
  // Rounds in pixels, then goes back to card units. In a picture 94 pixels wide a pixel is 2
  // units, so x = 13 becomes 6.5 pixels, rounds to 7 and returns as 14.
  const double left = std::round(corner.x * perX) / perX;
  const double top = std::round(corner.y * perY) / perY;
  // The foot is rounded by itself, not as top plus height, so both edges land on whole pixels. The
  // height may therefore differ a little from the one asked for.
  const double foot = std::round((corner.y + height) * perY) / perY;
  const Lettering outline = OutlineRank(RankText(rank), letters, rank == 10 ? -.015 : 0);
  std::ostringstream out;
  // The origin goes to the foot and the scale is the full height, so the outline has to be one
  // unit high and stand on y = 0. One scale serves both directions, which keeps the letter's
  // proportions.
  out << "<path fill='url(#" << suit << "-rank)' transform='translate(" << left << ' ' << foot << ") scale("
      << foot - top << ")' d='" << outline.path << "'/>";
  return out.str();
}

// Places the drawing with this id. Drawings with an id are 100 units large.
std::string Put(const std::string& drawing, Place place, double size, const std::string& ink = "") {
  std::ostringstream out;
  out << "<use href='#" << drawing << "' transform='translate(" << place.x << ' ' << place.y << ") scale(" << size / 100
      << ")'";
  // A fill on "use" is inherited by shapes without a fill of their own. Without ink the drawing
  // gets no fill from here, as with the Ace's inlay.
  if (!ink.empty()) out << " fill='url(#" << ink << ")'";
  out << "/>";
  return out.str();
}

constexpr const char* kMarkColour = "#FFE3A6";

// A card's outline, with one clear pixel all round.
std::string Sheet(Size size, double inset, const std::string& look = "") {
  // One pixel expressed in card units, plus the inset. At 376 x 560 a pixel is half a unit, so an
  // inset of .7 starts the outline at 1.2.
  const double x = kWidth / size.width + inset, y = kHeight / size.height + inset;
  std::ostringstream out;
  out << "<rect x='" << x << "' y='" << y << "' width='" << kWidth - 2 * x << "' height='" << kHeight - 2 * y
      << "' rx='" << kCorner - inset << "' " << look << "/>";
  return out.str();
}

// Draws the content on a card's paper.
std::string Card(const std::string& content, const std::string& suit, Size size) {
  // The edge comes last, over the content. Its stroke is 1.4 wide and inset by .7, so its outer
  // side meets the sheet's border exactly. The id "sheet" is the same for all cards and its shape
  // depends on the size, so cards that share a document should be drawn with one size.
  return "<clipPath id='sheet'>" + Sheet(size, 0) + "</clipPath>" +
         Sheet(size, 0, "fill='url(#" + suit + "-paper-falling)'") + "<g clip-path='url(#sheet)'>" + content + "</g>" +
         Sheet(size, .7, "fill='none' stroke='url(#" + suit + "-edge)' stroke-width='1.4'");
}

}  // namespace

namespace {

// Only for ranks 11 to 13, since rank - 11 is the index. The id joins figure and suit, as in
// "queen-heart".
std::string Figure(const std::string& suit, int rank) {
  constexpr const char* kFigures[] = {"jack", "queen", "king"};
  return "<use href='#" + std::string(kFigures[rank - 11]) + "-" + suit +
         "' transform='translate(117 22) scale(.94)'/>" + Put(suit, {35, 109}, 34, suit + "-rank");
}

std::string Large(const std::string& suit, int rank, Size size) {
  const Place middle{116, 200};
  std::string content = rank > 10 ? Figure(suit, rank) : Put(suit, middle, 114, suit + "-ink");
  // The inlay has the same place and size as the pip and must follow it, or the pip would cover
  // it.
  if (rank == 1) content += Put("inlay-" + suit, middle, 114);
  return content + Rank(suit, rank, {16, 18}, 64, size, Letters::Plain);
}

std::string Counted(const std::string& suit, int rank, Size size) {
  if (rank > 10) return Figure(suit, rank) + Rank(suit, rank, {16, 18}, 64, size, Letters::Plain);
  const Pips& pips = kPips[rank];
  std::string content;
  for (Place place : pips.places) {
    // For rank 3 this gives pips at (49, 238), (94, 182) and (139, 126), a diagonal rising to the
    // right.
    content += Put(suit, {kMiddle.x + place.x * kStep.x, kMiddle.y + place.y * kStep.y}, pips.size, suit + "-ink");
  }
  if (rank == 1) content += Put("inlay-" + suit, kMiddle, pips.size);
  return content + Rank(suit, rank, {16, 18}, 58, size, Letters::Plain);
}

// The look of printed cards: the rank stands in two corners, and the lower half is upside down.
std::string Classic(const std::string& suit, int rank, Size size) {
  const std::string corner = Rank(suit, rank, {13, 15}, 58, size, Letters::Serif);
  // Turning the finished corner by half a turn about the card's middle, (94, 140), gives the
  // opposite corner.
  std::string content = corner + "<g transform='rotate(180 94 140)'>" + corner + "</g>";
  // Hides the table of the same name above and works differently: places are card units from the
  // middle, not steps, and rank 1 is entry 0.
  static const Pips kPips[] = {
      {100, {{0, 0}}},
      {56, {{0, -36}, {0, 36}}},
      {42, {{0, -50}, {0, 0}, {0, 50}}},
      {46, {{-32, -32}, {32, -32}, {-32, 32}, {32, 32}}},
      {38, {{-36, -38}, {36, -38}, {0, 0}, {-36, 38}, {36, 38}}},
      {34, {{-32, -41}, {32, -41}, {-32, 0}, {32, 0}, {-32, 41}, {32, 41}}},
      {32, {{-34, -41}, {34, -41}, {0, -20.5}, {-34, 0}, {34, 0}, {-34, 41}, {34, 41}}},
      {32, {{-34, -41}, {34, -41}, {0, -20.5}, {-34, 0}, {34, 0}, {0, 20.5}, {-34, 41}, {34, 41}}},
      {26, {{-34, -43}, {34, -43}, {-34, -14}, {34, -14}, {0, 0}, {-34, 14}, {34, 14}, {-34, 43}, {34, 43}}},
      {26, {{-34, -43}, {34, -43}, {0, -28}, {-34, -14}, {34, -14}, {-34, 14}, {34, 14}, {0, 28}, {-34, 43}, {34, 43}}},
  };
  // Court ranks share the Ace's entry, so they show one large pip and no figure.
  const Pips& pips = kPips[rank > 10 ? 0 : rank - 1];
  for (Place place : pips.places) {
    // The pip starts below the middle and is then moved up by twice its distance. For y = -36 it
    // goes from 176 to 104 and stays there upright. For y = 36 the half turn follows, which brings
    // it back to 176 upside down. A pip at y = 0 stays upright. The shift by x is applied last, so
    // the turn doesn't mirror it.
    const std::string pip = Put(suit, {94, 140 + std::abs(place.y)}, pips.size, suit + "-ink");
    std::ostringstream out;
    out << "<g transform='translate(" << place.x << " 0)"
        << (place.y > 0 ? " rotate(180 94 140) translate(0 " : " translate(0 ") << -2 * std::abs(place.y) << ")'>"
        << pip << "</g>";
    content += out.str();
  }
  return content;
}

// For players with weak eyesight: only the rank and the suit, as large as possible.
std::string Clear(const std::string& suit, int rank, Size size) {
  constexpr double kRankHeight = 120;
  // Measured here only for its width, to centre the rank. The arguments must match those in Rank,
  // or the measured width would differ from the drawn one.
  const Lettering letter = OutlineRank(RankText(rank), Letters::Plain, rank == 10 ? -.015 : 0);
  return Rank(suit, rank, {94 - letter.width * kRankHeight / 2, 16}, kRankHeight, size, Letters::Plain) +
         Put(suit, {94, 206}, 110, suit + "-ink");
}

}  // namespace

std::string DrawFace(const std::string& suit, int rank, FaceStyle style, Size size) {
  // The order must be that of FaceStyle, because the style's number is the index.
  constexpr std::string (*kStyles[])(const std::string&, int, Size) = {Large, Counted, Classic, Clear};
  return Card(kStyles[static_cast<size_t>(style)](suit, rank, size), suit, size);
}

std::string DrawBack(const pugi::xml_node& back, Size size) {
  const std::string paper = back.attribute("paper").as_string("#FFFFFF #F6F4EF");
  // With a single colour and no blank, find returns npos. The first substr then takes the whole
  // text, and npos + 1 wraps to 0, so the second does too: both stops get the same colour.
  const size_t blank = paper.find(' ');
  // The ids begin with "back" because Card builds the names of its paper and edge gradients from
  // the suit it is given, here "back".
  return "<defs><linearGradient id='back-paper-falling' x2='0' y2='1'><stop offset='.3' stop-color='" +
         paper.substr(0, blank) + "'/><stop offset='1' stop-color='" + paper.substr(blank + 1) +
         "'/></linearGradient><linearGradient id='back-edge'><stop stop-color='" +
         back.attribute("edge").as_string("#D4D6D5") +
         "'/></linearGradient><clipPath id='panel'><rect x='9' y='9' width='170' height='262' "
         "rx='9'/></clipPath></defs>" +
         Card("<g clip-path='url(#panel)'><g transform='translate(94 140)'>" + DrawFolded(back) + "</g></g>", "back",
              size);
}

std::string DrawSpot(SpotStyle style, Size size) {
  // With an inset of 2 and a stroke 3 wide, the line stays half a unit inside the sheet's border.
  if (style == SpotStyle::Outlined)
    return Sheet(size, 2, "fill='none' stroke='#fff' stroke-opacity='.3' stroke-width='3'");
  return Sheet(size, 0, "fill='#000' fill-opacity='.2'") +
         Sheet(size, .8, "fill='none' stroke='#fff' stroke-opacity='.16' stroke-width='1.6'");
}

std::string DrawGap(int rank) {
  constexpr double kRankHeight = 66;
  const Lettering letter = OutlineRank(RankText(rank), Letters::Plain);
  // The picture shows the rank of the card that fits into the gap. Except for an Ace, an arrow points to the left,
  // since the card must follow the one on its left.
  const double centre = rank == 1 ? 94 : 114;
  std::ostringstream out;
  // The foot lies at (280 + 66) / 2 = 173 and the top at 107, so the rank is centred on 140, level
  // with the arrow's tip.
  out << "<path fill='" << kMarkColour << "' transform='translate(" << centre - letter.width * kRankHeight / 2 << ' '
      << (kHeight + kRankHeight) / 2 << ") scale(" << kRankHeight << ")' d='" << letter.path << "'/>";
  if (rank > 1) {
    out << "<path fill='none' stroke='" << kMarkColour
        << "' stroke-width='10' stroke-linecap='round' stroke-linejoin='round' d='M62,119L41,140L62,161'/>";
  }
  return out.str();
}

std::string DrawDeadGap() {
  return "<path fill='none' stroke='#fff' stroke-opacity='.66' stroke-width='8' stroke-linecap='round' "
         "d='M79,125L109,155M109,125L79,155'/>";
}

Picture CardPicture(const std::string& drawing, Size size, const std::string& definitions) {
  // Without a preserved aspect ratio, width and height stretch separately to fill the picture.
  // Rank and Sheet count on this, as they use a scale for each direction.
  return Picture::Draw("<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 188 280' preserveAspectRatio='none'>" +
                           definitions + drawing + "</svg>",
                       size);
}

Picture ShadowPicture(Size card) {
  // The size of the mesh that shows the shadow, and how far the mesh lies below the middle of the card. The card is 280
  // high.
  constexpr double kMeshHeight = 1.109375 * 280, kMeshWidth = .6806033 * kMeshHeight, kMeshBelow = 13;
  // Only the card's height counts; the width follows from the mesh. A card 560 pixels high gives a
  // picture of 423 x 621.
  const Size size{int(std::lround(card.height * kMeshWidth / 280)), int(std::lround(card.height * kMeshHeight / 280))};
  std::ostringstream svg;
  // The origin is the middle of the card, so the view reaches from about -142 to 168 in y.
  svg << "<svg xmlns='http://www.w3.org/2000/svg' preserveAspectRatio='none' viewBox='" << -kMeshWidth / 2 << ' '
      << kMeshBelow - kMeshHeight / 2 << ' ' << kMeshWidth << ' ' << kMeshHeight << "'><defs>";
  struct Layer {
    double blur, down, strength;
  };
  // A wide, faint blur and a narrow one close to the card. "down" also forms the filter's id, so
  // no two layers may share a value.
  constexpr Layer kLayers[] = {{8.5, 9.2, .33}, {1.8, 2, .38}};
  for (const Layer& layer : kLayers) {
    // The filter's region is widened by half the shape on each side. The default tenth, 18.6 units
    // across, would cut off the wider blur.
    svg << "<filter id='blur" << layer.down << "' x='-.5' width='2' y='-.5' height='2'><feGaussianBlur stdDeviation='"
        << layer.blur << "'/></filter>";
  }
  svg << "</defs>";
  for (const Layer& layer : kLayers) {
    svg << "<rect x='-93' y='" << layer.down - 139 << "' width='186' height='278' rx='" << kCorner << "' fill-opacity='"
        << layer.strength << "' filter='url(#blur" << layer.down << ")'/>";
  }
  svg << "</svg>";
  Picture picture = Picture::Draw(svg.str(), size);

  // The mesh is smaller than the shadow, so the shadow fades out over the last pixels.
  const double fade = card.height * 9 / 280.;
  for (int y = 0; y < size.height; y++) {
    for (int x = 0; x < size.width; x++) {
      // The distance to the nearest border in pixels, 0 on the outermost row or column, which thus
      // becomes fully clear.
      const int toEdge = std::min({x, y, size.width - 1 - x, size.height - 1 - y});
      const double left = std::min(1., toEdge / fade);
      // Keeps only the alpha in the top byte and sets the colour to black. The curve levels out at
      // 1, so the start of the fade doesn't show: with a fade of 18 pixels, a pixel 9 from the
      // border keeps .5 * 1.5 = .75 of its alpha, and 80 becomes 60.
      picture.at(x, y) = uint32_t(std::lround((picture.at(x, y) >> 24) * left * (2 - left))) << 24;
    }
  }
  return picture;
}
