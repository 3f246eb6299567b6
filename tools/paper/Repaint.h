#pragma once

#include <functional>

#include "Paper.h"

// How bright a colour looks, from 0 to 1.
double Brightness(Colour colour);

// A colour as a pixel with premultiplied alpha. "cover" is its opacity, from 0 to 1.
uint32_t Pixel(Colour colour, double cover);

struct Ink {
  Colour colour;
  double cover = 1;
};

// Gives each pixel another colour. Transparent pixels stay transparent.
void Repaint(Paper& paper, const std::function<Ink(Colour)>& paint);
