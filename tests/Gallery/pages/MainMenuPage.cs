using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery;

/// <summary>The main menu with everything on that there will ever be at once. What does not exist yet is a plan.</summary>
public sealed class MainMenuPage : Component
{
    private static readonly (MenuPlace Place, int Count)[] full = [(MenuPlace.Left, 8), (MenuPlace.Right, 9), (MenuPlace.People, 5)];

    protected override void OnStart()
    {
        var menu = Assets.FindTemplate(nameof(MainMenuView))!.Build(Node);
        menu.Get<MainMenuView>()!.Enabled = false;    // there is no island that it could tell of
        var buttons = menu.InChildren<MenuButtons>()!;
        foreach (var (place, count) in full)
            for (var cells = buttons.places[(int)place]; cells.ChildCount < count;) Fill(Assets.FindTemplate(nameof(MenuButton))!.Build(cells), cells.ChildCount);
    }

    private static void Fill(Node button, int number)
    {
        button.Find("face/icon")!.Get<Image>()!.Sprite = Assets.Load<Sprite>("ui/plan");
        button.Find("face/news")!.Active = number % 2 == 1;
        button.Find("face/news/number")!.Get<Label>()!.Text = number % 3 == 0 ? $"{number * 11}" : "";
        button.Find("face/time")!.Get<Label>()!.Text = number % 4 == 1 ? "2d 04h 30m" : "";
    }
}
