using SkiaSharp;

namespace Kestrune.Tests.Engine;

public class DesktopRoomTests
{
    private static readonly SKRectI _frame = new(left: 1, top: 30, right: 1, bottom: 5);

    /// <param name="screen">Left, top, width and height, as with the other areas.</param>
    [Theory]
    [InlineData("0 0 1366 768", "0 0 1366 768", "489 38 388 691")]           // a title bar alone makes nothing smaller
    [InlineData("1366 0 1920 1200", "1366 0 1920 1200", "2022 60 607 1080")] // at the right of a laptop
    [InlineData("0 1080 1080 1920", "0 1080 1080 1920", "54 1176 972 1728")] // upright, below another one
    [InlineData("0 0 1366 768", "0 28 1366 740", "489 58 388 691")]          // a panel above pushes the window down
    [InlineData("0 0 1366 768", "0 28 1366 692", "498 58 369 657")]          // between two it is smaller
    [InlineData("0 0 800 480", "0 28 800 452", "265 58 270 480")]            // too little room: the title bar is to be seen
    public void A_window_opens_whole_beside_the_desktops_bars(string screen, string free, string place) =>
        Assert.Equal(Area(place), new DesktopRoom(Area(screen), Area(free), _frame).Place(leastHeight: 480));

    private static SKRectI Area(string numbers) =>
        numbers.Split(' ').Select(int.Parse).ToArray() is [var left, var top, var width, var height]
            ? SKRectI.Create(left, top, width, height) : throw new FormatException(numbers);
}
