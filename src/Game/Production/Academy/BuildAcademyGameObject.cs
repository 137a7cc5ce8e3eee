/*
 * Opens the academy's overview when a building of this type is clicked.
 */
namespace QuayMeadow.Game;

[Building(BuildType.Academy)]
public sealed class BuildAcademyGameObject : BuildGameObject
{
    public override void OnClick() => AcademyOverviewView.Show();
}
