/*
 * Connects the page's buttons to the mill on the island, to flying icons and to confetti, and lets
 * touched models play their click animation. OnStart needs the mill to be in the scene already, so
 * the island has to be built before this page.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.Gallery;

/// <summary>An animated building, flying icons and particles.</summary>
public sealed class IslandPage : Component
{
    private readonly List<HitShape> touched = [];

    public Node work, collect, party, confetti;
    public Label gold;

    private int earned = 48_250;

    protected override void OnStart()
    {
        var mill = Node.FindActive(Island.Mill)!.Get<Animator>()!;
        EventListener.Get(work).onClick = _ => mill.SetBool("work", !mill.GetBool("work"));
        EventListener.Get(collect).onClick = _ => Collect(mill.Node);
        EventListener.Get(party).onClick = _ =>
        {
            // Off and on again, so that the confetti starts anew even while it is still active.
            confetti.Active = false;
            confetti.Active = true;
        };
        Show();
    }

    protected override void OnUpdate()
    {
        // Only the first moment of a touch counts, and not if it lands on the page's own widgets.
        if (Input.Phase != TouchPhase.Began || Input.UiHits(Input.Position).Count > 0) return;
        HitShape.At(Camera.Main!.ScreenToWorld(Input.Position), 0, touched);
        // Just the topmost shape reacts; its animator may sit further up the tree.
        if (touched.Count > 0) touched[0].Node.InParents<Animator>()?.Play("click");
    }

    private void Collect(Node mill)
    {
        const int coins = 8, flour = 10100;
        int[] goods = [.. Enumerable.Repeat(ItemIds.Gold, coins), flour, flour, ItemIds.Gem];
        UIItemAnimationManager.Instance.PlayMineItemAnim([.. goods], mill.Find("hud")!.Position, false, () =>
        {
            // The number changes only in the callback: 48,250 becomes 49,050.
            earned += coins * 100;
            Show();
        });
    }

    private void Show() => gold.Text = $"{earned:N0}";
}
