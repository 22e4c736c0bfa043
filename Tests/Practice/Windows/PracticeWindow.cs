/*
 * Writes down what the player does, for tests to read. The button, list and edit handlers add a
 * note to Clicked in the order of the events: a button's id, "row" with its number, or "return"
 * with the field's id.
 */
namespace Velquor.Tests.Practice;

/// <summary>The practice realm's window with every control, which notes what the player does with them.</summary>
internal sealed class PracticeWindow : COffline2622Window
{
    public readonly List<string> Clicked = [];

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        // The list exists only once the base has loaded the layout.
        var places = Find<CQ7UIList>("list_places")!;
        foreach (var place in (string[])["The weir", "Heron Flats", "Peat steps", "Osk's landing", "The reed market", "Upper Orla", "Lower Orla", "Nowhere in particular", "The washing line", "Back home", "The bell", "Anywhere dry"])
            places.AddString(place);
        return true;
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        // Noted before the base acts, so a button that closes the window is in the list too.
        Clicked.Add(id);
        if (id == "btn_ok")
            Text("text_answer", "Una waves from the other bank.");
        return base.OnButton(id, sender);
    }

    public override bool OnListSelect(CQ7UIList list, bool isDouble)
    {
        Clicked.Add($"row {list.m_iCurSel}");
        return true;
    }

    public override bool OnEditReturn(CQ7UIEdit edit)
    {
        Clicked.Add("return " + edit.m_szID);
        return true;
    }
}
