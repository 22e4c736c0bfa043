namespace Velquor.Core;

/// <summary>The engine's half of the skill tree on small screens. The nodes are the engine's objects, and nothing but handles here.</summary>
public interface ISkillTreeArrangement
{
    /// <summary>Fits the head of the window and the texts of its rows to what they say.</summary>
    void Arrange(CUISkillTreeDlg tree);

    /// <summary>Makes room for a "+" beside a tree's counter, and gives the button's object; null when there is none.</summary>
    object? AddPlus(CUISkillTreeDlg tree, string button, string counter);

    /// <summary>Has the description of the selected skill take the place of its name too.</summary>
    void FreeDescription(CUISkillTreeDlg tree);

    /// <summary>The objects of the rows, in their order; empty when there is no grid.</summary>
    object[] Rows(CUISkillTreeDlg tree);

    /// <summary>Shows a row as the selected one or not.</summary>
    void Light(object row, bool on);

    /// <summary>No slot of the window is chosen any more.</summary>
    void DropSelection(CUISkillTreeDlg tree);
}
