#pragma once

// Drawing orders of what lies over the windows.
enum Order {
  OrderWindow = 0,
  OrderGuide = 700,
  OrderAlert = 800,
  OrderConnection = 900,
  OrderTip = 950,
  OrderMessage = 1000
};
