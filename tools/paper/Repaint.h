#pragma once

#include <functional>

#include "Paper.h"

// From 0 to 1, as eyes see it.
double Brightness(Colour colour);

// A colour as a picture keeps it, covering so much of its place.
uint32_t Pixel(Colour colour, double cover);

struct Ink {
  Colour colour;
  double cover = 1;
};

// Gives each pixel another colour and keeps what is clear.
void Repaint(Paper& paper, const std::function<Ink(Colour)>& paint);
