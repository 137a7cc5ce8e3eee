/*
 * Checks the mask that darkens a map: when it is active, how bright it is, and how many point
 * lights its material receives. The fixture first waits for the event of the cellar, which the
 * tests then enter as their dark map. Brightness is compared after Headless.Advance where it
 * fades, and Shining steps a frame before it reads the material.
 */
using System.Text;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>A dark map, and the lights on it.</summary>
public sealed class LightTests : IDisposable
{
    private const int Cellar = 101;

    private readonly GameFixture game = new GameFixture().Login();

    private static LightMask Mask => LightMask.instance!;

    public LightTests() => game.WaitForEvent(Cellar);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Night_falls_on_a_dark_map_and_stays_as_a_story_has_left_it()
    {
        GameFixture.Enter();
        Assert.False(Mask.Node.Active);

        var map = GameFixture.Enter(Cellar);
        float dusk = map.GetMapData().bg_brightness;
        Assert.Equal((true, dusk), (Mask.Node.Active, Mask.bgBrightness));
        var carried = map.CurPlayerGameobject!.Node.Get<PointLightComponent>()!;
        Assert.Equal(map.GetMapData().actor_light_radius, carried.point_light_radius);

        Assert.False(game.Ask("change_map_light", new() { { "map_id", Cellar }, { "map_overrider_light_data", "dark" } }));
        // The server takes the light as JSON in UTF-8 and Base64, and refuses the bare word above.
        string light = Json.Write(new MapOverrideLightData { bg_brightness = 0, actor_light_radius = 4 });
        Assert.True(game.Ask("change_map_light", new() { { "map_id", Cellar }, { "map_overrider_light_data", Convert.ToBase64String(Encoding.UTF8.GetBytes(light)) } }));
        // The accepted change is not seen yet; the mask keeps its dusk until ChaneCurLight applies
        // it.
        Assert.Equal(dusk, Mask.bgBrightness);
        MapOverriderLightDataManager.Instance.ChaneCurLight();
        Headless.Advance(1);
        Assert.Equal(0, Mask.bgBrightness);

        GameFixture.Enter();
        Assert.False(Mask.Node.Active);
        // After a restart and a new login the values 0 and 4 can only come from what was saved.
        game.Restart();
        game.Login();
        map = GameFixture.Enter(Cellar);
        Assert.Equal((0, 4), (Mask.bgBrightness, map.actor_light_radius));
    }

    [Fact]
    public void Twenty_lights_shine_and_those_beyond_the_screen_take_no_ones_place()
    {
        GameFixture.Enter(Cellar);
        var view = Camera.Main!.Node.Position;
        Assert.InRange(Shining(), 1, LightMask.MAX_LIGHT - 1);
        int before = Shining();
        // These 30 lamps lie 200 units to the side, out of view, and must not use up the limit.
        // The next 30 are in view and fill it.
        Put(30, view.X - 200);
        Assert.Equal(before, Shining());
        Put(30, view.X);
        Assert.Equal(LightMask.MAX_LIGHT, Shining());

        void Put(int count, float x)
        {
            for (int i = 0; i < count; i++) new Node("lamp", Node.Root) { Position = new(x, view.Y, 0) }.Add<PointLightComponent>();
        }
    }

    [Fact]
    public void Light_fades_in_ten_steps()
    {
        GameFixture.Enter();
        Mask.SetBgBrightness(0.3f, is_fade: true);
        // From 1 to 0.3 is 0.7, a tenth of which is 0.07. The first step is taken at once: 1 -
        // 0.07 = 0.93.
        Assert.Equal((true, 0.93f), (Mask.Node.Active, Mask.bgBrightness));
        Headless.Advance(1);
        Assert.Equal(0.3f, Mask.bgBrightness);
        // Goes back to the brightness of the ordinary map, where the mask is off.
        MapManager.Instance.RevertBgBrightness();
        Headless.Advance(1);
        Assert.False(Mask.Node.Active);
    }

    private static int Shining()
    {
        Headless.Step();
        return (int)Mask.Node.Get<MeshRenderer>()!.Material!.Get("_PointLightNum")[0];
    }
}
