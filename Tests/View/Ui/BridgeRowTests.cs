/*
 * Plays the calls by which panels reach past their controls to the engine's objects, with the
 * phone's set and touch switched on by the base constructor. Tabs go through UiNative25.Rows,
 * which swaps the sprites named in MobilRefAction; distances, moves and unseen tap areas go
 * through CMobilYerli25. Both find the objects by way of the controls, so the window has to be
 * loaded first.
 */
namespace Velquor.Tests.View;

/// <summary>What panels do to the engine's objects of their controls. Lists of rows are played in RowListTests.</summary>
public sealed class BridgeRowTests() : BridgeTest(UiSet.Mobil, touch: true)
{
    private const string Tab = """{ "type": "GuiImage" }, { "type": "GuiButton" }, { "type": "MobilRefAction" }""";

    [Fact]
    public void One_tab_of_a_row_is_selected()
    {
        // "other" has no tab components; selecting in the row has to pass over it.
        Template("ferry", kids: Node(UiNodeType.Button, "one", 0, 0, 40, 20, Tab) + "," + Node(UiNodeType.Button, "two", 50, 0, 40, 20, Tab) + "," + Node(UiNodeType.Base, "other", 90, 0, 9, 9));
        var window = Load(new CQ7UIBase());
        foreach (var id in (string[])["one", "two"])
        {
            var tab = Go(COfflineUI.Find(window, id)!);
            tab.Get<GuiButton>()!.Target = tab.Get<GuiImage>();
            (tab.Get<MobilRefAction>()!.seciliSprite, tab.Get<MobilRefAction>()!.normalSprite) = (Drawing("on"), Drawing("off"));
        }
        UiNative25.Rows!.SelectTab(window, "two");
        Assert.Equal(("off", "on"), (Look("one"), Look("two")));
        UiNative25.Rows.SelectTab(window, "one");
        // An id that no child has leaves the selection as it was, so "one" stays on.
        UiNative25.Rows.SelectTab(window, "gone");
        Assert.Equal(("on", "off"), (Look("one"), Look("two")));
        // Unlike SelectTab, this lights one tab without putting out the others.
        UiNative25.Rows.ShowTab(window, "two", true);
        Assert.Equal(("on", "on"), (Look("one"), Look("two")));

        string Look(string id) => Go(COfflineUI.Find(window, id)!).Get<GuiImage>()!.Sprite!.Name;
    }

    [Fact]
    public void An_object_moves_with_its_ground_and_can_be_tapped_without_being_seen()
    {
        const string image = """{ "type": "GuiImage", "hits": false }""";
        // "zemin:bell" is the ground of "bell", tied to it by the prefix before the same id, and
        // has to move along with it.
        Template("ferry", kids: string.Join(',',
            Node(UiNodeType.Base, "zemin:bell", 0, 10, 40, 20), Node(UiNodeType.Base, "bell", 0, 10, 40, 20, image, Node(UiNodeType.Image, "clapper", 0, 0, 9, 9, image)),
            Node(UiNodeType.Base, "oar", 0, 70, 40, 20, kids: Node(UiNodeType.Base, "blade", 0, 0, 9, 9))));
        var window = Load(new CQ7UIBase());
        var (bell, oar) = (window.GetChildByID("bell")!, window.GetChildByID("oar")!);
        // Distances are taken between siblings: 10 - 70 = -60, but 0 for "blade", which lies
        // inside "oar". A height falls back to the second argument, here 7, when the control has
        // no object.
        Assert.Equal((-60, 0, 20, 7), (CMobilYerli25.Aralik(bell, oar), CMobilYerli25.Aralik(bell, oar.GetChildByID("blade")), CMobilYerli25.Boy(bell, 7), CMobilYerli25.Boy(new CQ7UIBase(), 7)));
        CMobilYerli25.Yerine(bell, oar);
        Assert.Equal((-70, -70), (Go(bell).Rect!.Pos.Y, Go(window.GetChildByID("zemin:bell")!).Rect!.Pos.Y));

        // The image of "bell" stays enabled but clear and begins to take hits, so it can be
        // tapped; the image of its child is switched off.
        CMobilYerli25.Gorunmez(bell);
        Assert.Equal((false, true, Color.Clear), (Go(bell.GetChildByID("clapper")!).Get<GuiImage>()!.Enabled, Go(bell).Get<GuiImage>()!.Hits, Go(bell).Get<GuiImage>()!.Color));
    }

    private static Sprite Drawing(string name) => new(Texture.White, default, default) { Name = name };
}
